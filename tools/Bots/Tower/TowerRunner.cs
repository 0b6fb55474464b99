/*
 * Drives the hero through the tower by taps: the left thumb leaps, the right one shoots. After
 * each frame Play lifts fingers whose time is up, reports lost health and lets the Lookout notice
 * things; then the hero's state picks InTheAir, OnTheFloor or OnFoot, and Shoot comes last. Plan
 * runs on foot and leaves its decision in leapAt and again: OnFoot carries out the first tap when
 * the hero reaches the place, InTheAir the second. In a lift the hero only waits.
 */
namespace Velbrand.Bots;

/// <summary>Plays one run of the tower with two thumbs, as well as the given skill allows.</summary>
public sealed class TowerRunner
{
    private const float Speed = 28.8f, Press = 0.05f, Think = 0.06f, Patience = 60, Repeat = 0.15f;
    private const int Plenty = 1000000;

    private readonly PlayedGame game;
    private readonly Skill skill;
    private readonly Random chance;
    private readonly Lookout lookout;
    private readonly Hand left, right;
    /// <summary>
    /// For upAt, 0 means that no kick is being dealt with, a time says when the player will tap,
    /// and infinity that his one chance for this kick is used up.
    /// </summary>
    private double nextTap, nextThought, leapt, leftUntil, rightUntil, moved, upAt;
    /// <summary>
    /// The X at which to take off; null while there is no plan.
    /// </summary>
    private float? leapAt;
    /// <summary>The player has tapped and the hero is not in the air yet.</summary>
    private bool isLeaping;
    /// <summary>A gunman has the hero on the floor, or had when he killed him.</summary>
    private bool wasDown;
    /// <summary>
    /// The delay of the second tap in the units of Flight.Try, 0 for none; and the farthest X that
    /// Watch has counted as progress.
    /// </summary>
    private float again, furthest;
    private int lastFloor, lastHealth;

    public TowerRunner(PlayedGame game, Skill skill, int seed)
    {
        (this.game, this.skill, chance) = (game, skill, new Random(seed));
        // The lookout draws from the same random numbers, so an additional draw in either class
        // shifts all later ones in both.
        lookout = new Lookout(game.World, skill, chance);
        (left, right) = (new Hand(game, 1), new Hand(game, 2));
    }

    /// <summary>Receives what the player does; null unless asked for.</summary>
    public Action<string>? Say { get; set; }

    public Losses? Losses { get; set; }

    /// <summary>Heals the hero in each frame.</summary>
    public bool IsUnhurt { get; set; }

    /// <summary>Called after each minute in the tower.</summary>
    public Action<Tower>? Minute { get; set; }

    private static QVPlayerControl Hero => LevelManager.Instance!.qvPlayerController!;

    /// <summary>Plays until the hero dies or the time is over.</summary>
    /// <returns>The run.</returns>
    public Tower Play(float minutes = 60)
    {
        GameManager.Instance.PlayDirectly(game.World.Resources.Load<LevelTable>(Tower.Name)!);
        for (int i = 0; i < skill.Pistol; i++)
            GameManager.Instance.gameSessionHandler.gameSession!.armoryData.UpdateArmoryLevel(Constants.GUN, 1);
        game.Until(static () => LevelManager.Instance?.qvPlayerController is { Node.IsShown: true } && Tower.Instance is not null, 30, "waits for the tower");
        Tower tower = Tower.Instance!;
        int minute = 0;
        // A level manager that is gone ends the loop as well.
        while (LevelManager.Instance is { missionCompleted: false } && tower.Time < minutes * 60)
        {
            game.Frame();
            Release();
            // Comes before the healing below, which would hide what the last frame cost.
            TellLosses(tower);
            if (IsUnhurt)
                Hero.lifes = Hero.totalLives = Hero.armorPoints = Plenty;
            if (tower.Time >= 60 * (minute + 1))
            {
                minute++;
                Minute?.Invoke(tower);
            }
            // The ride must not count as standing still, so the clock of Watch restarts in each
            // frame here, and a plan made before the ride is dropped.
            if (Hero.IsInLift)
            {
                (leapAt, moved, isLeaping) = (null, game.Now, false);
                continue;
            }
            Watch(tower);
            lookout.Look(Hero, tower);
            if (Hero.IsJumping)
                InTheAir();
            else if (Hero.IsPlayerFallDown)
                OnTheFloor();
            else
                OnFoot();
            Shoot();
        }
        return tower;
    }

    private void TellLosses(Tower tower)
    {
        // Since lastHealth starts at 0, the first look at a living hero gives a negative loss and
        // reports nothing.
        int health = Hero.GetPlayerLifes(), lost = lastHealth - health;
        lastHealth = health;
        // Once the hero is dead, the value of the frame before is kept, so that a death on the
        // floor still counts as a kick.
        wasDown = Hero.IsPlayerFallDown || (Hero.isDead && wasDown);
        if (lost <= 0)
            return;
        string place = Near(tower);
        Losses?.Add(Hero, lost, place, wasDown);
        Say?.Invoke(FormattableString.Invariant($"{game.Now:0.0} floor {tower.Floor} x {Hero.Node.Place.X:0} {place} loses {lost}{(wasDown ? ", kicked" : "")}{(Hero.inGasRoom ? ", in gas" : "")}{(Hero.OnFire ? ", burns" : "")}{(Hero.isDead ? $", {Hero.Animator.State}" : "")}"));
    }

    /// <summary>The segment of the next thing ahead of the hero.</summary>
    private static string Near(Tower tower) => new[] { "gunmen", "gates", "turrets", "sentries" }.SelectMany(kind => tower.TableOf(tower.Floor)?[kind] ?? [])
        .Where(static one => Place(one) > Hero.Node.Place.X - 5).MinBy(Place)?.Name.Split(' ')[0] ?? "-";

    /// <summary>
    /// Things without a positive X of their own stand at the first of their "xs", or at 0.
    /// </summary>
    private static float Place(LevelThing thing) => thing.X > 0 ? thing.X : thing.Numbers("xs") is [var x, ..] ? x : 0;

    /// <summary>Reports a hero who stands still for long.</summary>
    private void Watch(Tower tower)
    {
        // Plans for the last floor are over.
        if (tower.Floor != lastFloor)
            leapAt = null;
        // The right side is worked out before lastFloor changes, so it still compares with the old
        // floor: a new floor starts furthest at 0, and the hero's X counts from the next frame on.
        if (tower.Floor != lastFloor || Hero.Node.Place.X > furthest + 1)
            (lastFloor, furthest, moved) = (tower.Floor, tower.Floor == lastFloor ? Hero.Node.Place.X : 0, game.Now);
        if (game.Now > moved + Patience)
            throw new StuckException(FormattableString.Invariant($"floor {tower.Floor}, {Hero.Node.Place} since {moved:0} s, {Hero.Animator.State}, ground {Hero.IsGrounded}, leap {Hero.IsJumping}, landing {Hero.inJumpEndAnim}, hit {Hero.inBulletImpact}, door {Hero.isOpeningDoor}, down {Hero.IsPlayerFallDown}, climbs {!Hero.CanTargetInAirvent()}, rides {tower.IsRiding}"));
    }

    private void InTheAir()
    {
        // The tap has worked, so OnFoot need not repeat it.
        isLeaping = false;
        // The time since the tap is scaled by 0.15 to compare with again: a value of 0.24 falls
        // due after 1.6 seconds of game.Now.
        if (again > 0 && (game.Now - leapt) * 0.15 >= again)
        {
            again = 0;
            Leap();
        }
    }

    /// <summary>After a kick the player leaps over that gunman.</summary>
    private void OnTheFloor()
    {
        (leapAt, isLeaping) = (null, false);
        // First frame on the floor: one reaction time is drawn, and things already decided may be
        // planned for again.
        if (upAt == 0)
        {
            upAt = game.Now + skill.React(chance);
            lookout.Reconsider();
        }
        if (game.Now < upAt)
            return;
        upAt = double.PositiveInfinity;
        again = 0;
        if (!IsDeadlyNow())
            Leap();
    }

    /// <summary>
    /// Tries a single leap from where the hero is now, and also looks for a lit beam just beyond
    /// its end.
    /// </summary>
    private bool IsDeadlyNow() => Flight.Try(game.World, Hero.Node.Place, 0, lookout) is var flight && (flight.IsDeadly || lookout.IsDeadlyBehind(flight.End));

    private void OnFoot()
    {
        // On his feet again, so the next kick gets a reaction time of its own.
        upAt = 0;
        // A hero who has just been hit does not leap: the player taps again.
        if (isLeaping && game.Now >= leapt + Repeat)
        {
            leapt = game.Now;
            Leap();
        }
        if (isLeaping || Hero is { IsInAirVent: true } or { IsGrounded: false } or { inJumpEndAnim: true } or { isOpeningDoor: true })
            return;
        // Plan may try up to 45 places with 4 kinds of leap, 180 flights, so it runs at most once
        // in 0.06 seconds.
        if (leapAt is null && game.Now >= nextThought)
        {
            nextThought = game.Now + Think;
            Plan();
        }
        if (leapAt is { } place && Hero.Node.Place.X >= place)
        {
            (leapAt, leapt, isLeaping) = (null, game.Now, true);
            Say?.Invoke(FormattableString.Invariant($"{game.Now:0.0} x {Hero.Node.Place.X:0} leaps{(again > 0 ? " twice" : "")}"));
            Leap();
        }
    }

    /// <summary>Finds the next thing to leap over, and the best place to take off.</summary>
    private void Plan()
    {
        float x = Hero.Node.Place.X;
        // The nearest known thing up to 48 ahead comes first. A gunman he would rather shoot
        // counts only within 16, which leaves time for shots before that.
        Sight? next = lookout.Things.Where(sight => !sight.IsDecided && !sight.IsGone && sight.Known <= game.Now && sight.X > x - 1 && sight.X < x + 48
            && (sight.Gunman is null || sight.WantsToLeap || sight.X < x + 16)).MinBy(static sight => sight.X);
        if (next is null)
            return;
        float from = MathF.Max(x + 1, next.X - 34), to = MathF.Max(next.X - 1, x + 1.5f);
        (float Width, float At, float Again) best = default;
        // The single leap is tried first. A double one replaces it only with a wider stretch of
        // good places, and only while the best so far is narrower than 3.
        foreach (float twice in (float[])[0, 0.4f, 0.24f, 0.56f])
        {
            (float start, float width, float at) = (float.NaN, 0, 0);
            for (float place = from; place <= to + 0.01f; place += 0.75f)
            {
                Flight flight = Flight.Try(game.World, new(place, Hero.Node.Place.Y), twice, lookout);
                // The leap must also carry him past the thing, to within 1 of its far side; for
                // glass, gunmen and guns a clean landing is enough.
                bool isGood = flight.IsClean && (next.Kind is "glass" or "gunman" or "gun" || flight.End.X > next.Far - 1);
                if (!isGood)
                {
                    start = float.NaN;
                    continue;
                }
                if (float.IsNaN(start))
                    start = place;
                // Keeps the longest unbroken run of good places and aims at its middle, which
                // leaves the most room for bad timing. Good places at 10, 10.75 and 11.5 give a
                // width of 2.25 and a take-off at 10.75.
                if (place - start >= width)
                    (width, at) = (place - start + 0.75f, (place + start) / 2);
            }
            if (width > best.Width && (twice == 0 || best.Width < 3))
                best = (width, at, twice);
        }
        if (best.Width > 0)
        {
            // Stray is an error in seconds, and Speed turns it into distance: 0.04 seconds late is
            // about 1.15 too far.
            next.IsDecided = true;
            (leapAt, again) = (best.At + skill.Stray(chance) * Speed, best.Again);
        }
        // No clean leap: at least into the gunman, or over the beam at any cost.
        else if (next is { Gunman: not null } or { Kind: "beam" } && next.X < x + 10 && !IsDeadlyNow())
        {
            next.IsDecided = true;
            (leapAt, again) = (x, 0);
        }
        else if (next.X - x < 3)
        {
            // With less than 3 to go and no leap found, the thing is given up so that the next one
            // gets its turn. Glass stays open instead, and he leaps from where he stands.
            next.IsDecided = next.Kind != "glass";
            if (next.Kind == "glass")
                (leapAt, again) = (x, 0);
        }
    }

    private void Shoot()
    {
        if (game.Now < nextTap || Hero.isShooting || Hero.OnFire || Hero.IsInAirVent)
            return;
        // A pane is worth a shot only while no enemy is targeted, and only once he has recognised
        // it.
        bool isPane = Hero.TargtedEnemy is null && lookout.Things.Any(sight => sight is { Kind: "glass", IsGone: false } && sight.Known <= game.Now && sight.X > Hero.Node.Place.X && sight.X < Hero.Node.Place.X + 45);
        if (!isPane && (Hero.TargtedEnemy is not { } target || !lookout.Knows(target)))
            return;
        // Set before the draw, so a tap by the wrong thumb costs the same pause as a shot.
        nextTap = game.Now + skill.Tap;
        if (!Hero.IsJumping && chance.NextSingle() < skill.Wrong)
            Leap();
        else
        {
            right.Down(game.World.Screen.Size * new Vector2(0.8f, 0.3f));
            rightUntil = game.Now + Press;
        }
    }

    private void Leap()
    {
        // Lifting first makes this a new touch even if the last tap is still held.
        left.Up();
        left.Down(game.World.Screen.Size * new Vector2(0.2f, 0.3f));
        leftUntil = game.Now + Press;
    }

    private void Release()
    {
        // Fingers are checked once a frame, so a tap lasts at least 0.05 seconds, and longer when
        // frames are long.
        if (left.IsDown && game.Now >= leftUntil)
            left.Up();
        if (right.IsDown && game.Now >= rightUntil)
            right.Up();
    }
}
