/*
 * Tests of what the battle puts on screen: sparks, flying numbers, health bars, outlines, scenery
 * and camera shake, plus one on what a quiet frame allocates. The pattern is to call Begin, ask a
 * static manager or a unit for something, let time pass with Play, and then read the resulting
 * objects from the scene. The managers are static and reuse their objects, so several tests look
 * for traces that a former use leaves behind. Positions and times are checked within tolerances
 * wide enough for the step length.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Battle;

public class EffectTests : BattleTest
{
    private const string Spark = "Effect/Prefab/common/FX_Hit01", Meadow = "Scenes/Meadow", Snow = "Scenes/Snow";

    /// <summary>
    /// Counts without asking for inactive objects, so zero means that nothing shows, even if
    /// switched-off labels are kept for reuse.
    /// </summary>
    private static int Shown<T>(Transform root) where T : class => root.GameObject.GetComponentsInChildren<T>().Count;

    [Fact]
    public void Effects_end_even_when_all_began_in_a_pause()
    {
        Begin();
        // The pause has to come before the manager is shut down and started again, so that manager
        // and spark both begin inside it. The game is not resumed, so the spark must run its
        // course while paused.
        MainStageMgr.Ins.PauseGame(false);
        ParticleManager.Deactive();
        ParticleManager.Initialize();
        // The last two arguments are a life of 0.5 s and a delay of 0.3 s. The spark is therefore
        // hidden at 0, visible at 0.4 s, and gone at 0.9 s even if its life is counted from the
        // end of the delay.
        ParticleEntity spark = ParticleManager.CreateParticleAtPoint(Vector2.Zero, Vector2.Zero, Spark, 0.5f, 0.3f);
        Assert.False(spark.GetModelActive());
        Play(0.4f);
        Assert.True(spark.GetModelActive());
        Assert.NotNull(spark.GetModelGo());
        Play(0.5f);
        Assert.Null(spark.GetModelGo());
    }

    [Fact]
    public void A_blast_on_a_crowd_shows_only_so_many_sparks_and_the_next_one_takes_their_models()
    {
        Begin();
        List<ParticleEntity> first = Blast();
        Play(0.3f);
        // Those that found no room have ended, and will be sparks of the next blast.
        first.RemoveAll(spark => spark.isDestroy);
        List<GameObject> models = ModelsOf(first);
        // Sixty sparks were asked for, so an exact match shows both that the limit holds and that
        // it is used to the full.
        Assert.Equal(EffectKind.MostAtOnce, models.Count);

        List<ParticleEntity> second = Blast();
        // The first sparks have lived 0.3 s of their 5, so they have not run out. Their models can
        // be missing only because the second blast took them.
        Assert.Empty(ModelsOf(first));
        // Compared as sets, because which new spark gets which old model does not matter. Equality
        // means the second blast used the same objects and no further ones.
        Assert.Equal(models.ToHashSet(), ModelsOf(second).ToHashSet());

        // OfType drops the nulls of sparks without a model, so the count is of models and not of
        // sparks.
        static List<GameObject> ModelsOf(List<ParticleEntity> sparks) => [.. sparks.Select(it => it.GetModelGo()).OfType<GameObject>()];
        static List<ParticleEntity> Blast() =>
            [.. Enumerable.Range(0, 60).Select(_ => ParticleManager.CreateParticleAtPoint(default, default, Spark, 5, 0))];
    }

    [Fact]
    public void A_number_used_again_is_not_moved_by_its_last_flight()
    {
        Begin();
        Transform root = FlyHPManager.flyHPItemRoot!;
        FlyHPManager.ShowFlyHP(Vector3.Zero, 12, false);
        Play(0.2f);
        Assert.Equal("12", Assert.Single(root.GameObject.GetComponentsInChildren<Label>()).Content);

        // Clears the number 0.2 s into its flight, so whatever moved the label is still under way
        // when the label is used again.
        FlyHPManager.ClearFlyHP();
        Assert.Equal(0, Shown<Label>(root));
        FlyHPManager.ShowFlyHP(new Vector3(-10, 0, 0), 1234, false);
        Play(1);
        Label text = Assert.Single(root.GameObject.GetComponentsInChildren<Label>());
        // From a thousand on a number is shortened: 1234 becomes 1.234 thousands, shown with two
        // decimals and the letter A.
        Assert.Equal("1.23A", text.Content);
        // The tolerance of 1 allows for the number's own drift. A label still pulled by its former
        // flight, which began at 0, would be some 10 away.
        Assert.Equal(-10, text.Transform.Position.X, 1f);
        // This makes 2.1 s since the number was born, by which time it must have left by itself.
        Play(1.1f);
        Assert.Equal(0, Shown<Label>(root));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Numbers_that_are_born_together_do_not_meet(bool isCrit)
    {
        Begin();
        // All five start at the very same point, so whatever space lies between them later was
        // made by the manager.
        for (int i = 0; i < 5; i++) FlyHPManager.ShowFlyHP(new Vector3(0, 0.7f, 0), 65_700, isCrit);
        for (int frame = 0; frame < 9; frame++)
        {
            Play(0.1f);
            List<Label> numbers = FlyHPManager.flyHPItemRoot!.GameObject.GetComponentsInChildren<Label>();
            // No number may be dropped to make room, since fewer numbers would pass the next check
            // more easily.
            Assert.Equal(5, numbers.Count);
            foreach (Label one in numbers)
                Assert.DoesNotContain(numbers, other => other != one
                    && Vector3.Abs(one.Transform.Position - other.Transform.Position) is { X: < 0.5f, Y: < 0.14f });
        }
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(2.3f, 0.8f)]
    [InlineData(5, 0.8f)]
    public void Numbers_stay_clear_of_the_stages_name_and_the_entrances(float ahead, float height)
    {
        Begin();
        // The start position is worked out from the camera, so the camera gets a second to settle
        // before it is read.
        Play(1);
        CameraEntity camera = GameRules.Camera!;
        var top = new Vector3(camera.GetCamera().Transform.Position.X + ahead, height, 0);
        Box entrances = camera.Entrances;
        for (int i = 0; i < 4; i++) FlyHPManager.ShowFlyHP(top, 65_700, isCrit: i % 2 == 0);
        Play(1);
        List<Label> numbers = FlyHPManager.flyHPItemRoot!.GameObject.GetComponentsInChildren<Label>();
        // Assert.All passes on an empty list, so this makes sure there is something to check.
        Assert.NotEmpty(numbers);
        // The entrances fill the corner from entrances.X to the right and from entrances.Y
        // upwards. A number is clear of them if it is left of the one or below the other, and the
        // ceiling holds everywhere.
        Assert.All(numbers.Select(it => it.Transform.Position),
            at => Assert.True(at.Y < CameraEntity.Ceiling && (at.X < entrances.X || at.Y < entrances.Y)));
    }

    [Fact]
    public void Numbers_come_to_rest_above_the_heads_of_those_behind()
    {
        Begin();
        EnemyEntity front = AddEnemy(1), behind = AddEnemy(1.1f);
        // Stands the second enemy 0.42 higher and just beside the first, so its head is where the
        // first one's numbers would otherwise come to rest.
        behind.moveComp!.ResetPosition(new Vector2(1.1f, 0.42f));
        Play(0.1f);
        for (int i = 0; i < 4; i++) FlyHPManager.ShowFlyHP(front, 500, isCrit: i % 2 == 0);
        Play(0.5f);
        List<Label> numbers = FlyHPManager.flyHPItemRoot!.GameObject.GetComponentsInChildren<Label>();
        Assert.Equal(4, numbers.Count);
        // The blows fell on the front enemy, yet the height is measured against the head of the
        // one behind.
        Assert.All(numbers, number => Assert.True(number.Transform.Position.Y > behind.GetTopPos().Y));
    }

    [Fact]
    public void A_party_that_walks_on_does_not_walk_through_its_numbers()
    {
        Begin();
        HeroEntity hero = GameRules.player!.heroEntity!;
        GameRules.Camera!.NeedFollow = true;
        Play(1);
        FlyHPManager.ShowFlyHP(new Vector3(hero.GetPosition().X + 1, 0.7f, 0), 500, false);
        // Moves the hero 3 ahead in one go, with the camera following. A number fixed in the world
        // would end at 1 - 3 = -2 from him, while one that keeps its place in the view is still 1
        // ahead.
        hero.moveComp!.ResetPosition(hero.GetPosition() + new Vector2(3, 0));
        Play(0.5f);
        Label number = Assert.Single(FlyHPManager.flyHPItemRoot!.GameObject.GetComponentsInChildren<Label>());
        Assert.Equal(1, number.Transform.Position.X - hero.GetPosition().X, 0.2f);
    }

    [Fact]
    public void The_bites_of_a_swarm_leave_room_for_the_partys_own_blows()
    {
        Begin();
        for (int i = 1; i <= 12; i++) FlyHPManager.ShowFlyHP(new Vector3(0, 0.7f, 0), i, false, isOurs: true);
        FlyHPManager.ShowFlyHP(new Vector3(1.5f, 0.7f, 0), 500, false);
        Play(0.1f);
        List<Label> numbers = FlyHPManager.flyHPItemRoot!.GameObject.GetComponentsInChildren<Label>();
        // Hits on our side have room for three at a time and further ones are turned away, so 1 to
        // 3 stay and 4 to 12 do not show. The party's own 500 still finds a place. The list also
        // fixes the order of the labels under the root.
        Assert.Equal(["1", "2", "3", "500"], numbers.Select(it => it.Content));
    }

    [Fact]
    public void A_hail_of_blows_on_a_crowd_leaves_the_fight_in_sight()
    {
        Begin();
        for (int frame = 0; frame < 40; frame++)
        {
            // Twelve blows in each of 40 frames make 480 numbers within 0.8 s, spread from 0 to
            // 3.3.
            for (int enemy = 0; enemy < 12; enemy++) FlyHPManager.ShowFlyHP(new Vector3(enemy * 0.3f, 0.5f, 0), 500, false);
            Play(0.02f);
        }
        // The upper bound keeps the view free, and the lower one makes sure that the limit does
        // not silence the numbers altogether.
        Assert.InRange(FlyHPManager.flyHPItemRoot!.GameObject.GetComponentsInChildren<Label>().Count, 6, 10);
    }

    [Fact]
    public void Where_there_are_enough_numbers_the_oldest_gives_way_to_the_newest()
    {
        Begin();
        for (int blow = 1; blow <= 20; blow++)
        {
            FlyHPManager.ShowFlyHP(new Vector3(blow % 4, 0.5f, 0), blow, false);
            Play(0.04f);
            List<string> numbers = [.. FlyHPManager.flyHPItemRoot!.GameObject.GetComponentsInChildren<Label>().Select(it => it.Content)];
            // At most ten may show, and a number left alone outlives the 0.4 s between the first
            // blow and the eleventh. So when the eleventh appears, an earlier one must have gone
            // before its time.
            Assert.Contains($"{blow}", numbers);
            Assert.InRange(numbers.Count, 1, 10);
        }
    }

    [Fact]
    public void An_effect_that_is_ended_by_its_id_leaves_with_the_next_step_and_once()
    {
        Begin();
        // A life of 60 s rules out that the spark ends by itself during the test.
        ParticleEntity spark = ParticleManager.CreateParticleAtPoint(default, default, "Effect/Prefab/common/FX_Hit01", 60, 0);
        ParticleManager.DestroyParticleById(spark.particleId);
        // Ending by id takes effect with the next step, so right after the call the spark can
        // still be found.
        Assert.Same(spark, ParticleManager.GetParticleById(spark.particleId));
        Play(0.04f);
        Assert.Equal((true, null), (spark.isDestroy, ParticleManager.GetParticleById(spark.particleId)));
        // The id is no longer known here, and the call must pass without an exception.
        ParticleManager.DestroyParticleById(spark.particleId);
    }

    [Theory]
    [InlineData(false, 0.02f, 0.2f)]
    [InlineData(true, 0, 0)]
    public void A_hail_of_blows_holds_a_body_little_and_a_steady_one_never(bool isSteady, float least, float most)
    {
        Begin();
        EnemyEntity enemy = AddEnemy(50);
        enemy.IsSteady = isSteady;
        Play(0.1f);
        FigurePlayer figure = enemy.GetModelGo()!.GetComponentInChildren<FigureRenderer>()!.Player!;
        int held = 0;
        // A thousand steps of 0.005 s are 5 s, with a blow every 20 steps or 0.1 s, so 50 blows in
        // all. The small step is there to catch short holds.
        for (int frame = 0; frame < 1000; frame++)
        {
            if (frame % 20 == 0) enemy.TakeDamage(Hero, 1, true);
            MainLoop.StepUnseen(0.005f);
            if (figure.Speed == 0) held++;
        }
        // A share of 0.02 to 0.2 is 20 to 200 held steps, or on average 2 to 20 ms for each of the
        // 50 blows. For a steady enemy both bounds are zero, so a single held step fails.
        Assert.InRange(held / 1000f, least, most);
    }

    [Fact]
    public void A_summon_can_face_left_and_knows_when_it_is_gone()
    {
        Begin();
        SummonsEntity summon = UnitManager.CreateSummon(Hero.GetModelName()!, Vector2.Zero);
        summon.eulerAngles = new Vector3(0, 180, 0);
        Play(0.1f);
        // M11 is the cosine of the turn about the vertical axis, which is -1 at 180 degrees: the
        // model is mirrored from left to right.
        Assert.Equal(-1, summon.GetModelGo()!.Transform.WorldMatrix.M11);
        Assert.False(summon.isDestroy);
        UnitManager.ClearAllSummon();
        // There is no Play in between, so the flag must be set by the time the clearing call
        // returns.
        Assert.True(summon.isDestroy);
    }

    [Fact]
    public void A_bar_shows_what_was_asked_of_it_before_it_came_and_loses_health_in_two_steps()
    {
        Begin();
        EnemyEntity enemy = AddEnemy(3);
        // No time passes before the first Play, so visibility, percentage and scale are asked for
        // ahead of the bar and must be kept until it is there.
        enemy.hpBarComp!.LoadHPBar();
        enemy.hpBarComp.ShowHPBar(true);
        enemy.hpBarComp.SetCommonHPPercent(0.8f, true);
        enemy.SetOriginScale(2);
        Play(0.1f);
        HPBar bar = enemy.GetModelGo()!.GetComponentInChildren<HPBar>()!;
        Assert.Equal(0.68f, bar.Transform.WorldScale, 0.001f);
        (float front, float middle) = Widths(bar);
        // With true as second argument both layers take the new width at once. With false the
        // front drops first and the middle follows.
        Assert.Equal(front, middle);

        enemy.hpBarComp.SetCommonHPPercent(0.4f, false);
        Play(0.02f);
        // From 0.8 to 0.4 the front halves, which is below the 0.6 allowed, while the middle must
        // still have over nine tenths of its width after one step.
        Assert.True(Widths(bar).Front < front * 0.6f);
        Assert.True(Widths(bar).Middle > middle * 0.9f);
        Play(1);
        Assert.Equal(Widths(bar).Front, Widths(bar).Middle, 0.3f);

        // His maximum has fallen below what he has.
        enemy.hpBarComp.SetCommonHPPercent(1.5f, false);
        Play(0.02f);
        // A share of 1.5 is cut to the full width, and on the way up the middle does not lag
        // behind.
        Assert.Equal((bar.MaxWidth, bar.MaxWidth), Widths(bar));

        static (float Front, float Middle) Widths(HPBar bar) => (Width("foreground", bar), Width("middle", bar));
        static float Width(string name, HPBar bar) => bar.Transform.Find(name)!.GetComponent<SpriteRenderer>()!.Width;
    }

    [Fact]
    public void A_wound_shows_on_the_bar_and_brings_that_of_a_common_enemy()
    {
        Begin();
        EnemyEntity enemy = AddEnemy(3, hp: 100);
        (enemy.aiComp, Hero.aiComp) = (null, null);
        enemy.LoadBar(isShown: false);
        Play(0.1f);
        HPBar[] bars = [BarOf(enemy), BarOf(Hero)];
        // Full widths are taken before the blows, as the two bars need not be equally long.
        float[] full = Array.ConvertAll(bars, Front);
        Assert.Equal([false, true], bars.Select(bar => bar.GameObject.ActiveSelf));

        enemy.TakeDamage(Hero, 60, false);
        Hero.TakeDamage(enemy, 600, false);
        Play(0.04f);
        Assert.All(bars.Zip(full), bar => Assert.True(bar.First.GameObject.ActiveSelf && Front(bar.First) < 0.7f * bar.Second));

        // The enemy's bar starts switched off and would not be found without includeInactive.
        static HPBar BarOf(Combat unit) => unit.GetModelGo()!.GetComponentInChildren<HPBar>(includeInactive: true)!;
        static float Front(HPBar bar) => bar.Transform.Find("foreground")!.GetComponent<SpriteRenderer>()!.Width;
    }

    [Fact]
    public void A_giants_bar_waits_until_he_has_left_the_entrances_behind()
    {
        Begin();
        EnemyEntity boss = AddEnemy(3);
        boss.IsBoss = true;
        boss.SetOriginScale(5);
        boss.hpBarComp!.LoadHPBar();
        boss.hpBarComp.ShowHPBar(true);
        Box entrances = GameRules.Camera!.Entrances;
        // To the right of the entrances' left edge the bar must cover nothing, although it has
        // been asked to show.
        Assert.Null(CoverAt(entrances.X + 0.5f));
        // Half a unit to the left of that edge it appears, and has to end before the edge and
        // beneath the ceiling.
        Box cover = CoverAt(entrances.X - 0.5f)!.Value;
        Assert.InRange(cover.Right, 0, entrances.X + 0.01f);
        Assert.InRange(cover.Top, 0, CameraEntity.Ceiling + 0.01f);

        Box? CoverAt(float x)
        {
            boss.moveComp!.ResetPosition(new Vector2(x, 0));
            Play(0.2f);
            return boss.hpBarComp.Cover;
        }
    }

    [Fact]
    public void Only_friends_have_a_line_around_them_even_where_a_foe_takes_over_their_figure()
    {
        Begin();
        SummonsEntity friend = UnitManager.CreateSummon(Hero.GetModelName()!, Vector2.Zero);
        Play(0.1f);
        FigureRenderer figure = FigureOf(friend);
        Assert.Equal((255, figure.Rim), (figure.Rim.A, FigureOf(Hero).Rim));
        Assert.True(FigureOf(Hero).Order > figure.Order);

        UnitManager.ClearAllSummon();
        EnemyEntity rival = AddEnemy(1);
        // Gives the foe the same model name as the summon that has just been cleared, so that the
        // freed figure is handed to him.
        rival.SetModelName(Hero.GetModelName());
        rival.ChangeModel();
        Play(0.1f);
        // Proves that the figure really was reused. With a new one the check of the rim would say
        // nothing about what is left over.
        Assert.Same(figure, FigureOf(rival));
        Assert.Equal(0, figure.Rim.A);

        static FigureRenderer FigureOf(Combat unit) => unit.GetModelGo()!.GetComponentInChildren<FigureRenderer>()!;
    }

    [Fact]
    public void Every_place_that_is_asked_for_calls_back_except_one_that_was_overtaken()
    {
        ExpectError("Scenes/Nowhere");
        Begin();
        SceneEntity scene = GameRules.Scene!;
        var heard = new List<string>();
        scene.ChangeLevel("Scenes/Nowhere", 16.88f, () => heard.Add("nowhere"));
        Play(0.1f);
        // A place that cannot be loaded calls back too, so whoever waits for it can go on.
        Assert.Equal(["nowhere"], heard);

        heard.Clear();
        scene.ChangeLevel(Meadow, 16.88f, () => heard.Add("meadow"));
        // Overtakes the meadow before it has arrived, so the meadow's callback is dropped. The
        // second request for the same snow overtakes nothing, and both are called in the order
        // they were made.
        scene.ChangeLevel(Snow, 16.88f, () => heard.Add("snow"));
        scene.ChangeLevel(Snow, 16.88f, () => heard.Add("snow again"));
        Assert.Empty(heard);
        Play(0.1f);
        Assert.Equal(["snow", "snow again"], heard);
        scene.ChangeLevel(Snow, 16.88f, () => heard.Add("there"));
        // The place is already there, so the callback runs within the call, without any Play.
        Assert.Equal("there", heard[^1]);
        Assert.All(SceneTree.FindWithTag("StageBingding")!.GetComponentsInChildren<SceneLayer>(),
            layer => Assert.StartsWith("Scenes/Snow", layer.Picture));
    }

    [Fact]
    public void A_shake_ends_where_the_camera_was_and_can_be_switched_off()
    {
        Begin();
        Transform camera = GameRules.Camera!.GetCamera().Transform;
        GameRules.Camera.StartCameraShake(0.05f, 0.1f);
        // 0.04 s is less than either argument of the shake, and the 0.14 s reached below is more
        // than both.
        Play(0.04f);
        Assert.NotEqual(Vector3.Zero, camera.LocalPosition);
        Play(0.1f);
        Assert.Equal(Vector3.Zero, camera.LocalPosition);

        GameSettingMgr.Ins.SetShake(false);
        GameRules.Camera.StartCameraShake(0.05f, 0.1f);
        // A panel can ask for a shake as well, so with the setting off both ways must leave the
        // camera still.
        Make("""<Panel with="CameraShake" />""");
        Play(0.04f);
        Assert.Equal(Vector3.Zero, camera.LocalPosition);
    }

    [Fact]
    public void A_frame_in_which_nobody_is_hit_allocates_nothing()
    {
        Begin(companions: [40001, 40002]);
        GameRules.ActiveAllPartner(true);
        AddEnemy(40).hpBarComp!.LoadHPBar();
        // The walk ends at 20 while the enemy was placed at 40, so everybody is busy but no blow
        // falls.
        Hero.moveComp!.MoveOffset(20);
        // The first second fills what is made once and then kept, so that the measurement sees
        // just the steady state.
        Play(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 50; i++) MainLoop.StepUnseen(Time.FixedDeltaTime);
        // The counter belongs to this thread and is exact, so a single closure or boxed value in
        // any of the 50 steps fails the test.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
