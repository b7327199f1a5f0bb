using Kestrune.Bench;

// One line a measure; each runs alone when it is named.
var measures = new Dictionary<string, Action> { ["quads"] = QuadSpeed.Run, ["fight"] = FightSpeed.Run, ["start"] = StartSpeed.Run, ["frame"] = ScreenFrame.Run };
foreach ((string name, Action run) in measures)
    if (args.Length == 0 || args.Contains(name)) run();
