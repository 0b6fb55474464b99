namespace Velbrand.Tests;

/// <summary>Whatever he does may be cut off at any moment, and afterwards he is free again.</summary>
public sealed class DeedTests
{
    private static readonly Dictionary<string, (Action<LeapStage> Begin, float Wait)> deeds = new()
    {
        ["stands"] = (static _ => { }, 0),
        ["climbs into a vent"] = (static stage => ClimbInto(stage, isCrate: false), 0.6f),
        ["crawls"] = (static stage => ClimbInto(stage, isCrate: false), 1.2f),
        ["hangs on a ladder"] = (static stage =>
        {
            stage.Hero.IsInLadder = true;
            stage.Hero.Node.Place += new Vector2(0, 12);
        }, 0.2f),
        ["walks a rope"] = (static stage => stage.Hero.Do(new OnRope(stage.Hero)), 0.7f),
        ["climbs onto a crate"] = (static stage => ClimbInto(stage, isCrate: true), 1.1f),
    };

    public static TheoryData<string> Deeds => [.. deeds.Keys];

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Killed_whatever_he_did_he_walks_after_the_retry(string deed)
    {
        using var stage = new LeapStage();
        Begin(stage, deed);
        stage.Hero.CheckAndDie(stage.Hero.GetPlayerLifes(), 0, false, null, null, false, EffectType.kHitBlood, true, false, 0, false);
        Assert.True(stage.Hero.isDead);
        stage.Wait(1);

        stage.Retry();

        AssertWalks(stage);
    }

    private static void Begin(LeapStage stage, string deed)
    {
        // With armour he may evade any hit, by chance.
        stage.Mission.mainDriver!.playerArmor?.Active = false;
        (Action<LeapStage> begin, float wait) = deeds[deed];
        begin(stage);
        stage.Wait(wait);
    }

    private static void AssertWalks(LeapStage stage)
    {
        PlayerControl hero = stage.Hero;
        Assert.True(hero.CanPlayerMoveUsingJoystick());
        float start = hero.Node.Place.X;
        stage.PushStick(JoyStickDirection.Left, 1);
        Assert.InRange(start - hero.Node.Place.X, 22, 27);
        Assert.Equal(LeapStage.Start.Y, hero.Node.Place.Y, 0.2f);
    }

    private static void ClimbInto(LeapStage stage, bool isCrate)
    {
        LeapStage.Block(LeapStage.Start + new Vector2(12, 3), new(20, 6));
        stage.Hero.StartAirVentMovement(new(LeapStage.Start + new Vector2(4, 6), 11), stage.Hero.Node.Position, isCrate, platfromJump: false);
    }
}
