using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The production of one player's stars. Nothing ticks: before a run's terms change, its output is stored.</summary>
internal sealed class StarWorks(Player player)
{
    private readonly StarMine _mine = player.Get<StarMine>();
    private readonly int _now = player.Clock.Now;

    /// <summary>A star that is no longer in the tables rests with all that it holds.</summary>
    public List<int> Running => [.. _mine.Stars.Keys.Where(player.Tables.Get<StarListConfigTable>().ContainKey)];

    private bool IsSpedUp => _mine.SpeedUpFinish != 0;

    /// <summary>Ends a speed-up that has run out, as of its last second. Whether there was one.</summary>
    public bool EndSpeedUp()
    {
        if (!IsSpedUp || _now < _mine.SpeedUpFinish) return false;
        foreach (int id in Running) Store(id, _mine.SpeedUpFinish, spedUp: false);
        (_mine.SpeedUpStart, _mine.SpeedUpFinish) = (0, 0);
        return true;
    }

    public void SpeedUp(int seconds)
    {
        foreach (int id in Running) Store(id, _now, spedUp: true);
        (_mine.SpeedUpStart, _mine.SpeedUpFinish) = (_now, Math.Max(_now, _mine.SpeedUpFinish) + seconds);
    }

    /// <summary>Lets every star go on at the speed that its level, its hero and the mine now give it.</summary>
    public void Tune()
    {
        foreach (int id in Running)
        {
            var star = _mine.Stars[id];
            long speed = SpeedOf(id, star);
            if (speed == star.Speed) continue;
            Store(id, _now, IsSpedUp);
            star.Speed = speed;
        }
    }

    /// <summary>A new hero begins a new period; with 0 the star rests.</summary>
    public void Man(int id, int heroId)
    {
        var star = Store(id, _now, IsSpedUp);
        (star.Hero, star.Start) = (heroId, heroId == 0 ? 0 : _now);
        star.Speed = SpeedOf(id, star);
    }

    /// <summary>Takes all that a star holds. The period that has begun goes on.</summary>
    public (int ItemId, long Count, int Exp) Empty(int id)
    {
        var star = Store(id, _now, IsSpedUp);
        var taken = (Config(id).ProduceId, star.Stored, star.Exp);
        (star.Stored, star.Exp) = (0, 0);
        return taken;
    }

    public S2CStarModuleInfo Info() => new()
    {
        Lv = _mine.Level,
        Exp = _mine.Exp,
        StarDtos = { player.Tables.Get<StarListConfigTable>().StarList.Select(Describe) },
        AccelerateStartTime = _mine.SpeedUpStart,
        AccelerateFinishTime = _mine.SpeedUpFinish,
    };

    public StarDto Describe(int id)
    {
        if (!_mine.Stars.TryGetValue(id, out var star)) star = new StarMine.Star { Speed = SpeedOf(id, new StarMine.Star()) };
        return new StarDto
        {
            ConfigId = id,
            Lv = star.Level,
            HeroId = star.Hero,
            ProduceStartTime = star.Start,
            ResourceNumber = star.Stored,
            ProduceSpeed = star.Speed,
            StorageMax = RunOf(id, star).Capacity,
        };
    }

    private StarMine.Star Store(int id, int time, bool spedUp)
    {
        var star = _mine.Stars[id];
        var run = RunOf(id, star).Rebased(time, StarRun.PeriodOf(Config(id).TimePerMining, spedUp));
        // Only periods that added something earn experience: a full store earns none.
        long added = run.Stored - star.Stored;
        if (added > 0) star.Exp += (int)Math.Ceiling((double)added / star.Speed) * Config(id).ExpPerMining;
        (star.Stored, star.Start) = (run.Stored, run.Start);
        return star;
    }

    private StarRun RunOf(int id, StarMine.Star star)
    {
        var config = Config(id);
        // A weaker hero means a smaller store, but what already lies there is not lost.
        long capacity = Math.Max(star.Speed * (config.MaxMiningTime / config.TimePerMining), star.Stored);
        return new StarRun(star.Stored, star.Speed, capacity, star.Start, StarRun.PeriodOf(config.TimePerMining, IsSpedUp));
    }

    private long SpeedOf(int id, StarMine.Star star)
    {
        var hero = player.Get<Heroes>().Owned.GetValueOrDefault(star.Hero);
        return StarYield.Speed(
            player.Tables.Get<StarLevelConfigTable>().GetConfig(id, star.Level),
            player.Tables.Get<MiningLevelConfigTable>().FindOrLast(_mine.Level),
            isOwnType: player.Tables.Get<HeroListConfigTable>().Find(star.Hero)?.StarMineType == Config(id).StarType,
            loss: hero == null ? 0 : StarYield.Loss(Config(id), hero.Level));
    }

    private StarListConfig Config(int id) => player.Tables.Get<StarListConfigTable>().GetConfigItemById(id)!;
}
