using System.Linq.Expressions;

namespace Kestrune.Data;

/// <summary>Copies the properties of one type into a new object of another that has the same names.</summary>
public static class CloneEx<TIn, TOut> where TOut : new()
{
    private static readonly Func<TIn, TOut> cache = Build();

    public static TOut Clone(TIn source) => cache(source);

    private static Func<TIn, TOut> Build()
    {
        var source = Expression.Parameter(typeof(TIn));
        var copied = typeof(TOut).GetProperties()
            .Where(property => property.CanWrite)
            .Select(property => Expression.Bind(property, Expression.Property(source, property.Name)));
        return Expression.Lambda<Func<TIn, TOut>>(Expression.MemberInit(Expression.New(typeof(TOut)), copied), source).Compile();
    }
}
