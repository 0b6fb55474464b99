/*
 * Plays meetings that are not ordinary fights: with colleagues, who are the guards with
 * updateDisabled set, with a dealer, with the boss and with a dog. A test loads its level on a
 * fresh stage, lets it run for a while, walks the hero to the place of the meeting, disturbs it
 * where that is the point, and then reads deeds, clips or the dialogue index. Where difficulty
 * matters it is set before Play, and one theory covers both games by comparing with isHard.
 */
namespace Velbrand.Tests;

public sealed class GreetingTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Colleagues_nod_to_him_unless_the_game_is_hard(bool isHard)
    {
        stage.Manager.hardLevelSelected = isHard;
        stage.Play("Level6", 6);
        stage.Wait(1);
        // First throws if no guard is a colleague, so a level without one fails here.
        EnemyPatrol colleague = stage.World.FindAll<EnemyPatrol>(hidden: true).First(static guard => guard.updateDisabled);
        // The hero comes from behind.
        stage.Walk(colleague.Node.Place - new Vector2(colleague.IsFacingRight ? 6 : -6, 0));
        // Both rows say something: in the normal game he must be nodding, in the hard one he must
        // not.
        Assert.Equal(!isHard, colleague.Node.Get<Animator>()!.State == "Nod");
    }

    /// <summary>He crouched for half a second behind each of them, and the music changed twice.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hero_sneaks_up_to_colleagues_only_when_the_game_is_hard(bool isHard)
    {
        stage.Manager.hardLevelSelected = isHard;
        stage.Play("Level6", 6);
        stage.Wait(1);
        stage.ReleaseHero();
        EnemyPatrol colleague = stage.World.FindAll<EnemyPatrol>(hidden: true).First(static guard => guard.updateDisabled);
        // He starts 16 to the left of the colleague, and the pushes to the right bring him nearer.
        stage.Walk(colleague.Node.Place - new Vector2(16, 0));
        bool hasSneaked = false;
        for (int steps = 0; steps < 10; steps++)
        {
            stage.PushStick(JoyStickDirection.Right, 0.04f);
            // Ten pushes of 0.04 s are looked at one by one, and a single sneaking step is enough;
            // looking just at the end could miss it.
            hasSneaked |= stage.Mission.playerController!.IsSneakWalking;
        }
        Assert.Equal(isHard, hasSneaked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_noise_sends_colleagues_searching_only_when_the_game_is_hard(bool isHard)
    {
        stage.Manager.hardLevelSelected = isHard;
        stage.Play("Level6", 6);
        stage.Wait(1);
        EnemyPatrol colleague = stage.World.FindAll<EnemyPatrol>(hidden: true).First(static guard => guard.updateDisabled);
        stage.Mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(colleague.roomSizeCollider!.Node);
        stage.Wait(3);
        // The normal game expects no search timer and a colleague still in his idle clip, the hard
        // one a running timer and another clip. The tuple checks both at once.
        Assert.Equal((isHard, !isHard), (stage.Mission.enemyController.searchModeTimer > 0, colleague.animator.State == "IdleWithGun"));
    }

    /// <summary>They ran on the spot, or stayed frozen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Neither_a_mine_nor_a_stun_keeps_colleagues_from_their_business(bool isMine)
    {
        stage.Play("Level6", 6);
        stage.Wait(1);
        EnemyPatrol colleague = stage.World.FindAll<EnemyPatrol>(hidden: true).First(static guard => guard.updateDisabled);
        stage.Walk(colleague.Node.Place - new Vector2(25, 0));
        if (isMine)
            colleague.MoveTowardsCufflinkMine(colleague.Node.Position + new Vector3(10, 0, 0));
        else
            colleague.SetStunnedProperties(true);
        stage.Wait(10);
        // Deed, clip and animator are compared together, since one who runs on the spot or is
        // frozen may be right in one of them and wrong in another.
        Assert.Equal(("OnDuty", "IdleWithGun", true), (colleague.Doing, colleague.animator.State, colleague.animator.On));
    }

    /// <summary>In a fight with nobody the hero could not walk any more.</summary>
    [Fact]
    public void A_colleague_whom_the_hero_knocks_down_gets_up_and_minds_his_own_business()
    {
        stage.Play("Level6", 6);
        stage.Wait(1);
        EnemyPatrol colleague = stage.World.FindAll<EnemyPatrol>(hidden: true).First(static guard => guard.updateDisabled);
        stage.Walk(colleague.Node.Place - new Vector2(3, 0));
        colleague.FallDown(new(1));
        // Without this, a fall that never began would end the loop at once and pass.
        Assert.Equal("Floored", colleague.Doing);
        // Gives him up to 30 s and stops as soon as he is up.
        for (int i = 0; i < 30 && colleague.Doing == "Floored"; i++)
            stage.Wait(1);
        stage.Wait(2);
        Assert.Equal(("OnDuty", "OnFoot", false), (colleague.Doing, stage.Mission.playerController!.Doing, stage.Mission.playerController.IsPlayerInCombatMode));
    }

    [Fact]
    public void Dalmer_speaks_when_the_hero_comes_near_in_the_great_hall()
    {
        stage.Play("Level6", 6);
        stage.Wait(1);
        // Clears whatever is being said, so that the index at the end comes from the meeting.
        DialogueController.instance!.DismissDialogue(false);
        NarrativeEnemyBehaviour dealer = stage.World.FindFirst<NarrativeEnemyBehaviour>()!;
        stage.Walk(dealer.Node.Place - new Vector2(12, 0));
        Assert.Equal((true, 4), (dealer.isDeathSequenceStarted, DialogueController.instance.currentDialogueIndex));
    }

    [Fact]
    public void A_mine_that_awaits_the_boss_does_not_take_his_words_away()
    {
        stage.Play("Level5", 5);
        stage.SendGuardsAway();
        stage.Walk(new(130, 190));
        EnemyPatrol? boss = null;
        // Looks ten times a second for up to 10 s. While there is no boss the pattern holds for
        // null too, so the loop goes on; it stops early in his speech, and the mine strikes him
        // there.
        for (int i = 0; i < 100 && boss?.deed is not Challenging; i++)
        {
            stage.Wait(0.1f);
            boss = stage.World.FindAll<EnemyPatrol>().Find(static guard => guard.IsBoss);
        }
        boss!.HitByCufflinkMine(10, boss.Node.Position, Constants.CUFFLINK_MINE);
        stage.Wait(3);
        // The hero cannot move before he has heard them.
        Assert.Equal((true, 2), (DialogueController.instance!.displaying, DialogueController.instance.currentDialogueIndex));
    }

    /// <summary>The boss lost sight of the hero, fell out of the world, and left him in a locked hall.</summary>
    [Fact]
    public void A_grenade_thrown_as_the_boss_flies_in_does_not_keep_him_away()
    {
        stage.Play("Level5", 5);
        stage.SendGuardsAway();
        PlayerControl hero = stage.Mission.playerController!;
        hero.AddWeapon(Constants.GRENADE);
        hero.AddAmmo(1, Constants.GRENADE);
        // The grenade has to be owned, loaded and selected before the throw.
        hero.UpdateSelectedWeapon(Constants.GRENADE);
        stage.Walk(new(130, 190));
        stage.Wait(1);
        // The throw takes a place on the screen, so a point 14 to the right and 3 up is converted
        // by the camera.
        hero.CheckAndPlaceGranade(stage.Mission.mainDriver!.mainCamera!.ToScreen(hero.Node.Place + new Vector2(14, 3)));
        // If the throw never began, the boss would come undisturbed and the test would show
        // nothing.
        Assert.Equal("Throwing", hero.Doing);
        stage.Wait(5);
        // A boss who is not found gives null, which fails here as well.
        Assert.IsType<Challenging>(stage.World.FindAll<EnemyPatrol>().Find(static guard => guard.IsBoss)?.deed);
    }

    [Fact]
    public void The_hero_who_meets_Lirra_in_the_mess_hall_meets_her_dog()
    {
        stage.Play("Level8", 8);
        // Long enough for her to have strolled to the other end
        stage.Wait(30);
        List<EnemyPatrol> guards = stage.Mission.enemyController.enemiesList;
        int before = guards.Count;
        stage.Walk(new(612, 70));
        stage.Wait(12);
        Assert.Null(stage.World.FindFirst<NarrativeEnemyBehaviour>());
        // The newcomer must be exactly one and stand last in the list.
        Assert.Equal((before + 1, true), (guards.Count, guards[^1].IsDog));
    }
}
