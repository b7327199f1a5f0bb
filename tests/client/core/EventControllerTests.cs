/*
 * Exercises an EventController with a single key: whom a trigger reaches, how duplicates are
 * removed, which parameter lists a key accepts, and what happens when a listener fails. Listeners
 * write to a log, and the constructor routes LogUtil.Error into the same log, so one comparison
 * checks calls and errors in their order. Dispose puts the former error handler back. A last test
 * pins a few EventID numbers.
 */
namespace Kestrune.Tests.Client.Core;

[Collection("scene")]
public sealed class EventControllerTests : IDisposable
{
    private const int Key = 7;
    private readonly EventController _events = new();
    private readonly List<string> _log = [];
    /// <summary>
    /// Field initializers run before the constructor body, so this still gets the handler that was
    /// set before the test replaced it.
    /// </summary>
    private readonly Action<object> _before = LogUtil.Error;

    /// <summary>
    /// Keeping only the first line reduces a logged exception to its type and message, without the
    /// stack trace.
    /// </summary>
    public EventControllerTests() => LogUtil.Error = line => _log.Add($"{line}".Split('\n')[0]);
    public void Dispose() => LogUtil.Error = _before;

    [Fact]
    public void A_trigger_walks_the_listeners_it_found()
    {
        void Added() => _log.Add("added");
        void Second() => _log.Add("second");
        void First()
        {
            _log.Add("first");
            _events.RemoveEventListener(Key, (Action)Second);
            _events.AddEventListener(Key, Added);
        }
        _events.AddEventListener(Key, First);
        _events.AddEventListener(Key, Second);
        // First removes Second and adds Added in the middle of this pass. Second still runs and
        // Added does not, so such changes count only from the next trigger.
        _events.TriggerEvent(Key);
        Assert.Equal(["first", "second"], _log);

        _log.Clear();
        _events.RemoveEventListener(Key, (Action)First);
        _events.TriggerEvent(Key);
        Assert.Equal(["added"], _log);
    }

    [Fact]
    public void A_listener_added_twice_runs_twice_and_goes_one_at_a_time()
    {
        void Listener() => _log.Add("x");
        void Other() => _log.Add("y");
        _events.AddEventListener(Key, Listener);
        _events.AddEventListener(Key, Other);
        _events.AddEventListener(Key, Listener);
        // The listeners are x, y, x. What is left runs as x, y, so the later registration went;
        // taking the earlier one would leave y, x.
        _events.RemoveEventListener(Key, (Action)Listener);
        _events.TriggerEvent(Key);
        Assert.Equal(["x", "y"], _log);

        _events.RemoveEventListener(Key);
        _events.RemoveEventListener(Key, (Action)Other);
        _events.TriggerEvent(Key);
        Assert.Equal(["x", "y"], _log);
        // A key without listeners is free for other parameters.
        _events.AddEventListener<int>(Key, _ => { });
    }

    [Fact]
    public void A_key_has_one_parameter_list()
    {
        _events.AddEventListener<int>(Key, value => _log.Add($"{value}"));
        Assert.Throws<ArgumentException>(() => _events.AddEventListener(Key, () => { }));
        Assert.Throws<ArgumentException>(() => _events.RemoveEventListener(Key, (Action)(() => { })));
        _events.TriggerEvent(Key, 5);
        // A long is not converted for an int listener. Adding or removing with the wrong types
        // throws, while triggering with them only logs.
        _events.TriggerEvent(Key, 5L);
        _events.TriggerEvent(Key);
        const string mismatch = "TriggerEvent 7 error: types of parameters are not match.";
        Assert.Equal(["5", mismatch, mismatch], _log);
    }

    [Fact]
    public void A_base_class_hears_all_that_derive_from_it()
    {
        // The argument's type is WarningUIView and not the declared UIContainer, so an exact
        // comparison of types would reject it.
        _events.AddEventListener<UIContainer>(Key, view => _log.Add(view.GetType().Name));
        _events.TriggerEvent(Key, new WarningUIView());
        Assert.Equal(["WarningUIView"], _log);
    }

    [Fact]
    public void One_that_fails_is_logged_and_the_others_run()
    {
        _events.AddEventListener(Key, () => throw new InvalidOperationException("on purpose"));
        _events.AddEventListener(Key, () => _log.Add("still here"));
        _events.TriggerEvent(Key);
        Assert.Equal(["System.InvalidOperationException: on purpose", "still here"], _log);
    }

    [Fact]
    public void An_event_keeps_its_number_and_a_new_one_comes_last()
    {
        Assert.Equal((1, 17, 46, 155),
            (EventID.TCP_CONNECTED, EventID.ITEM_CHANGE, EventID.COMPANION__EQUIP_PUTON, EventID.MODULE_UNLOCK));
    }
}
