/*
 * Sets off barrels, loads, glass and thrown mines in played missions and checks whom they hurt,
 * what they set off and what a revive restores. Most tests call the props directly on the shared
 * kind of stage and let time run with Wait; those about aiming, guards or the action button build
 * a game of their own and tap on its screen. Tests with a revive set HasActiveCheckPoint before
 * anything breaks, then call ReviveObjectsAfterCheckpoint and compare the prop with its first
 * state. In the props that can be shot, canShoot is true while they are whole and false once they
 * are set off.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>What explodes, falls and breaks.</summary>
public sealed class BlastTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Full damage of 400 holds up to 4 and the least, 100, from 10 on. Between them it falls
    /// evenly by 50 for each unit: at 7 it is 400 - 3 × 50 = 250.
    /// </summary>
    [Theory]
    [InlineData(0, 400)]
    [InlineData(4, 400)]
    [InlineData(7, 250)]
    [InlineData(10, 100)]
    [InlineData(30, 100)]
    public void A_blast_hurts_less_further_away(float distance, int expected) =>
        Assert.Equal(expected, new ExplosiveBarrel().GetApplicableDamage(distance));

    [Fact]
    public void Barrels_set_their_neighbours_off_and_stand_again_after_a_revive()
    {
        stage.Play("Level3", 3);
        stage.Mission.HasActiveCheckPoint = true;
        ExplosiveBarrel drums = stage.World.FindFirst<ExplosiveBarrel>()!;
        // The acid stands 12 away in the open, the hidden barrel only 8 away but behind a wall at
        // 7. So if the hidden one stays whole, it is the wall that saves it and not the distance.
        ChemicalBarrel acid = Neighbour(drums, new Vector2(12, 0));
        ChemicalBarrel hidden = Neighbour(drums, new Vector2(-8, 0));
        var wall = new Node("wall") { Layer = Layers.Ground, Place = drums.parentBounds.Centre - new Vector2(7, 0) };
        wall.Add<BoxCollider>().Size = new Vector2(0.5f, 10);
        stage.Wait(0.1f);

        drums.StartExplosion(0);
        stage.Wait(0.06f);
        // The drums of one group go one after another: after 0.06 seconds only the first has lost
        // its whole shape, and within the next 0.4 all have.
        Assert.Equal([false, true, true], drums.barrels.Select(static barrel => barrel.actualObj!.Active));
        stage.Wait(0.4f);
        Assert.All(drums.barrels, static barrel => Assert.True(barrel.effectedObj!.Active));
        Assert.Equal((true, false), (acid.exploded, hidden.exploded));

        stage.Mission.ReviveObjectsAfterCheckpoint();
        Assert.True(drums.canShoot);
        Assert.All(drums.barrels, static barrel => Assert.Equal((true, false), (barrel.actualObj!.Active, barrel.effectedObj!.Active)));
    }

    [Fact]
    public void A_revive_calls_off_a_blast_that_has_just_begun()
    {
        stage.Play("Level3", 3);
        stage.Mission.HasActiveCheckPoint = true;
        ExplosiveBarrel drums = stage.World.FindFirst<ExplosiveBarrel>()!;
        PlayerControl hero = stage.Mission.playerController!;
        // The hero stands in the middle of the drums, so any blast that is not called off must
        // cost him health.
        hero.Node.Place = drums.parentBounds.Centre;
        stage.Wait(0.1f);
        int health = hero.lifes;

        drums.StartExplosion(0.1f);
        // The blast is due after 0.1 seconds and the revive comes at 0.05. The full second after
        // it gives a forgotten timer ample time to go off.
        stage.Wait(0.05f);
        stage.Mission.ReviveObjectsAfterCheckpoint();
        stage.Wait(1);
        Assert.Equal(health, hero.lifes);
        Assert.All(drums.barrels, static barrel => Assert.True(barrel.actualObj!.Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bullet_sets_drums_off_if_it_was_meant_for_them(bool isAimed)
    {
        using var duel = new Duel(175);
        ExplosiveBarrel drums = duel.Game.World.FindFirst<ExplosiveBarrel>()!;
        Vector2 place = drums.parentBounds.Centre;
        duel.Hero.UpdateSelectedWeapon(Constants.GUN);
        duel.Stand(place.X - 25, 10);
        // The missed tap goes 15 above the drums. The bullet then still leaves in their direction
        // but was not meant for them, and they must stay whole.
        duel.Tap(isAimed ? place : place + new Vector2(0, 15));
        duel.Game.Wait(1.5f);
        Assert.Equal(isAimed, !drums.canShoot);
    }

    /// <summary>A finger that rests begins an aim, and hides the icon.</summary>
    [Fact]
    public void Slow_hands_can_shoot_drums()
    {
        using var duel = new Duel(175);
        ExplosiveBarrel drums = duel.Game.World.FindFirst<ExplosiveBarrel>()!;
        Vector2 place = drums.parentBounds.Centre;
        duel.Hero.UpdateSelectedWeapon(Constants.GUN);
        duel.Stand(place.X - 25, 10);
        // Touches are given in screen points, so the place in the world is converted by the
        // mission's camera.
        Vector2 point = duel.Game.Mission.mainDriver!.mainCamera!.ToScreen(place);
        duel.Game.World.Touches.Down(1, point);
        // Resting for 0.35 seconds turns the tap into an aim, so the shot must come from lifting
        // the finger at the drums and not from their icon.
        duel.Game.Wait(0.35f);
        duel.Game.World.Touches.Up(1, point);
        duel.Game.Wait(1.5f);
        Assert.False(drums.canShoot);
    }

    [Fact]
    public void Two_guards_who_shoot_at_the_same_drums_blow_them_up_once()
    {
        using var duel = new Duel(175, 350, 400);
        ExplosiveBarrel drums = duel.Game.World.FindFirst<ExplosiveBarrel>()!;
        (float x, float floor) = (drums.parentBounds.Centre.X, drums.parentBounds.Min.Y);
        // With armour he may evade a blast, by chance.
        duel.Game.Mission.mainDriver!.playerArmor?.Active = false;
        duel.Stand(x - 5, floor);
        duel.Place(x - 22, floor);
        List<int> losses = [];
        int health = duel.Hero.GetPlayerLifes();
        // Looks at the hero's health in each frame and notes each loss by itself, so a second
        // blast in a later frame would show up as a second entry.
        duel.Game.Framed += () =>
        {
            if (duel.Hero.GetPlayerLifes() is var left && left != health)
                losses.Add(health - left);
            health = duel.Hero.GetPlayerLifes();
        };
        // Both guards must have chosen the drums before anything goes off; with only one of them
        // aiming, a single blast would prove nothing.
        duel.Game.Until(() => duel.Guards.TrueForAll(static guard => guard.targetedToBarrel), 15, "stands beside drums at which both aim");
        duel.Game.Until(() => !drums.canShoot, 15, "lets his time run out");
        duel.Game.Wait(1);
        Assert.Single(losses);
    }

    [Fact]
    public void Acid_that_another_blast_has_set_off_is_no_target_until_a_revive()
    {
        stage.Play("Level7_1", 7);
        stage.Mission.HasActiveCheckPoint = true;
        ChemicalBarrel acid = stage.World.FindFirst<ChemicalBarrel>()!;
        ShootableProp prop = acid.Node.GetAbove<ShootableProp>()!;
        // The same delay as in a chain of blasts, so there is a span in which the acid is set off
        // but has not yet exploded. It must be closed to shots from the start of that span.
        acid.StartExplosion(GameConstants.CHAIN_EXPLOSION_DELAY);
        Assert.False(prop.canShoot);
        stage.Mission.ReviveObjectsAfterCheckpoint();
        // The revive arrives before the delay is over, so it has to stop the coming blast as well
        // as open the prop again.
        Assert.Equal((true, false), (prop.canShoot, acid.exploded));
    }

    [Fact]
    public void A_load_falls_to_the_floor_and_hangs_again_after_a_revive()
    {
        stage.Play("Level4", 4);
        ShootableProp load = stage.World.FindFirst<ShootableProp>()!;
        FallingPlatform platform = load.Node.GetBelow<FallingPlatform>()!;
        stage.Mission.HasActiveCheckPoint = true;
        stage.Wait(0.1f);
        load.OnPropShot();
        Assert.True(platform.platform2D!.Active);
        stage.Wait(4);
        // The floor lies at about 10, so the load has come to rest on it and has neither sunk in
        // nor stayed hanging.
        Assert.InRange(platform.Node.Position.Y, 9.9f, 10.2f);
        // Once down it is part of the scenery: it cannot be shot again, the part that was active
        // during the fall is off, and a kinematic body no longer answers to gravity.
        Assert.Equal((false, false, true), (load.canShoot, platform.platform2D.Active, platform.thisRigidBody.Kind == BodyKind.Kinematic));

        stage.Mission.ReviveObjectsAfterCheckpoint();
        stage.Wait(0.1f);
        Assert.Equal((true, platform.platformPos), (load.canShoot, platform.Node.Position));
    }

    /// <summary>After a silent kill the button showed the next best thing: one tap too many, and the hero was dead.</summary>
    [Theory]
    [InlineData("Level4", "load0", 150, 184)]
    [InlineData("Level3", "drums", 505, 523)]
    public void The_action_button_brings_nothing_down_on_the_hero(string layout, string name, float away, float below)
    {
        string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
        // The game uses the folder for its files, so this block has to end before the folder is
        // deleted below.
        using (var game = new PlayedGame(BuiltContent.All, folder, 1))
        {
            game.Open(game.World.Resources.Load<LevelTable>(layout)!);
            game.Until(static () => DialogueController.instance is { isHUDActive: true }, 40, "has the controls");
            // With the enemies gone, only the hero's own shot can cost him health.
            game.Mission.enemyController.DeleteEnemies();
            game.Mission.enemyController.CanEnemiesTargetPlayer();
            // Loads keep their icon in a ShootableProp and drums in an ExplosiveBarrel, so both
            // kinds are searched. Single stops the test if the layout has no such prop or more
            // than one of that name.
            Clickable icon = game.World.FindAll<ShootableProp>().Where(prop => prop.Node.Name == name).Select(static prop => prop.shootIcon)
                .Concat(game.World.FindAll<ExplosiveBarrel>().Where(drums => drums.Node.Name == name).Select(static drums => drums.shootIcon)).Single()!;
            SingleActionController button = game.Mission.singleActionController!;
            var hand = new Hand(game, 7);
            game.Hero.rigidBody.MoveTo(new(away, 10.2f));
            game.Wait(0.5f);
            game.Hero.UpdateSelectedWeapon(Constants.GUN);
            // The button must first take up the icon from a distance, so that it has an offer to
            // give up when the hero moves into danger.
            game.Until(() => button.CurrentClickableObject == icon, 10, "is offered the shot from afar");

            game.Hero.rigidBody.MoveTo(new(below, 10.2f));
            game.Wait(1.5f);
            // The icon stays visible from below, so the shot is still possible; it is only the
            // button that must not choose it.
            Assert.True(icon.Node.IsShown);
            int health = game.Hero.GetPlayerLifes();
            hand.Tap(game.Mission.mainDriver!.allInOneButton.Node.Area!.ScreenMiddle);
            game.Wait(3);
            Assert.Equal((false, health), (game.Hero.isDead, game.Hero.GetPlayerLifes()));

            // The same place and the same prop, but now the player picks the icon himself. The hit
            // proves that the spot was dangerous all along and the button's restraint was no
            // accident.
            hand.Tap(game.Mission.mainDriver.mainCamera!.ToScreen(icon.Node.Place));
            game.Until(() => game.Hero.GetPlayerLifes() < health, 5, "is hit after a tap on the icon itself");
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Glass_breaks_once_and_lets_the_hero_through()
    {
        stage.Play("Level5", 5);
        stage.Mission.HasActiveCheckPoint = true;
        GlassScattering glass = stage.World.FindAll<GlassScattering>().First(static pane => pane.Node.Name == "pane1");
        List<InteractableObject> record = stage.Player.levelSession.interactables;
        int before = record.Count;
        Node pane = glass.Node.Find("pane")!;
        glass.TentativeCollisionCheck(-1);
        // The second pass comes from the other side and must change nothing: the effect keeps the
        // turn of 180 from the first, and only one record is added.
        glass.TentativeCollisionCheck(1);
        Assert.Equal((false, false, true), (pane.Active, glass.glassObj!.Active, glass.brokenGlassObj!.Active));
        Assert.Equal(180, glass.glassEffectObj!.Rotation.Y);
        Assert.Equal(before + 1, record.Count);
        Assert.Equal(("serv", "wait"), (glass.leftRoom!.Name, glass.rightRoom!.Name));

        stage.Mission.ReviveObjectsAfterCheckpoint();
        Assert.Equal((true, true, false), (pane.Active, glass.glassObj.Active, glass.brokenGlassObj.Active));
        glass.TentativeCollisionCheck(1);
        // Breaking the pane again after the revive leaves one record more than at the beginning,
        // not two.
        Assert.Equal(before + 1, record.Count);
    }

    /// <summary>
    /// The grenade starts 2 above the pane's own height and 8 or 14 to its side, so the reach for
    /// glass ends somewhere between these.
    /// </summary>
    [Theory]
    [InlineData(8, true)]
    [InlineData(14, false)]
    public void A_blast_breaks_the_glass_in_reach(float away, bool breaks)
    {
        stage.Play("Level5", 5);
        GlassScattering glass = stage.World.FindAll<GlassScattering>().First(static pane => pane.Node.Name == "pane1");
        CufflinkMine grenade = Throw("Granade", glass.Node.Position + new Vector3(away, 2, 0));
        // Longer than the grenade's fuse, which the next test finds between 1.5 and 2.05 seconds.
        stage.Wait(2.2f);
        Assert.Equal((true, breaks), (grenade.isMineExploded, glass.glassBroken));
    }

    [Fact]
    public void A_mine_lies_down_and_a_grenade_goes_off_by_itself()
    {
        stage.Play("Level1", 1);
        (CufflinkMine mine, CufflinkMine grenade) = (Throw("CufflinkMine"), Throw("Granade"));
        stage.Wait(1.5f);
        Assert.True(mine.isCufflinkMineLanded);
        Assert.True(mine.mineTrigger.On);
        Assert.False(grenade.isMineExploded);

        // Brings the time to 2.05 seconds, by when the grenade must have gone off without being
        // touched.
        stage.Wait(0.55f);
        Assert.True(grenade.isMineExploded);
        stage.Wait(0.2f);
        // No blast reaches a mine on the floor.
        Assert.False(mine.isMineExploded);
        // The mine does not go off by itself, so it is set off by hand. Both objects must then be
        // gone from the world 2.1 seconds later.
        mine.ExplodeCufflinkMine(null);
        stage.Wait(2.1f);
        Assert.True(mine.Gone && grenade.Gone);
    }

    /// <summary>
    /// Starts 3 to the right of the hero and 5 above him, so that the thing has a fall before it
    /// lies on the floor.
    /// </summary>
    private CufflinkMine Throw(string template) => Throw(template, stage.Hero.Position + new Vector3(3, 5, 0));

    private CufflinkMine Throw(string template, Vector3 from)
    {
        CufflinkMine thrown = stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/" + template)!.Build(from).Get<CufflinkMine>()!;
        thrown.Init(Vector2.Zero);
        return thrown;
    }

    /// <summary>
    /// Builds acid at the given offset from the middle of the drums: a box of 4 by 6 on the
    /// explosives layer, with the barrel on a node below it. The box is a trigger, so it can be
    /// found without standing in anyone's way.
    /// </summary>
    private static ChemicalBarrel Neighbour(ExplosiveBarrel drums, Vector2 way)
    {
        var group = new Node("acid") { Layer = Layers.Explosives, Place = drums.parentBounds.Centre + way };
        BoxCollider box = group.Add<BoxCollider>();
        (box.Size, box.Trigger) = (new Vector2(4, 6), true);
        return new Node("barrels", group).Add<ChemicalBarrel>();
    }
}
