namespace Kestrune.Client;

/// <summary>The payment service of a mini-game host, which has no publishing SDK.</summary>
public interface IHostChannel
{
    /// <summary>Answers once, through one of the two callbacks.</summary>
    void Pay(HostOrder order, Action<QueltPaySuccessResponse> success, Action<QueltPayFailResponse> fail);
}

/// <param name="Amount">In fen.</param>
public sealed record HostOrder(
    string OrderNo, string Subject, int Amount, string ServerId, string ServerName, string RoleId, string RoleName, string RoleLevel);

/// <param name="d_order_no">The publisher's own number for the order.</param>
public sealed record QueltPaySuccessResponse(string d_order_no);

/// <param name="code">A whole number; <see cref="PayText"/> knows their meanings.</param>
public sealed record QueltPayFailResponse(string code);
