namespace Velbrand;

// What happens when somebody comes or goes.
public sealed partial class RoomBounds
{
    private const int BossChapter = 5;
    /// <summary>The fight with the boss is over from here on.</summary>
    private const string AfterTheFight = "MissionCheckPoint (4)";

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other.Node.Layer == Layers.Enemy)
            MeetGuard(contact.Other.Node);
        else if (contact.IsHero())
            MeetHero();
    }

    public override void TouchStayed(in Contact contact)
    {
        if (L5VantrelSpawnRoom && GameManager.Instance.currentChapterIndex == BossChapter && contact.IsHero())
            UpdateHud();
    }

    public override void TouchEnded(in Contact contact)
    {
        if (contact.IsHero())
            LevelManager.Instance?.enemyController.EnableAllVoiceOversFlags();
    }

    /// <summary>A guard who was called in has arrived: he learns where he can go.</summary>
    private void MeetGuard(Node node)
    {
        if (node.Get<EnemyPatrol>() is { isEnemySpawned: true } guard && guard.roomSizeCollider == thisRoom)
            guard.CheckForBoundsWithDelay(1);
    }

    private void MeetHero()
    {
        foreach (Node plate in spikePlateObject)
            plate.Get<SpikeWall>()?.PlaySpikeAnimation();
        GameManager manager = GameManager.Instance;
        if (manager.currentChapterIndex == BossChapter && !manager.IsLoading && !L5VantrelSpawnRoom)
            DialogueController.instance?.EnableHudUI(true);
    }

    /// <summary>
    /// Nothing is in the way of the boss's entrance while the invisible glass keeps the hero in place. Once the boss is here everything stays,
    /// also while the boss has lost sight of the hero.
    /// </summary>
    private void UpdateHud()
    {
        const float inside = 1;
        if (LevelManager.Instance is not { playerController: { } hero } mission || DialogueController.instance is not { } talk)
            return;
        if (mission.currentCheckPoint is { Node.Name: AfterTheFight })
        {
            if (talk.IsHudDisabled())
                talk.EnableHudUI(true);
            return;
        }
        if (talk.IsHudDisabled() || hero.IsPlayerInCombatMode || !hero.CanPlayerMoveUsingJoystick()
            || hero.Node.Position.X <= thisRoom!.Bounds.Min.X + inside
            || mission.enemyController.enemiesList.Exists(static guard => guard is { Gone: false, IsBoss: true }))
            return;
        talk.EnableHudUI(mission.enemyController.inivisbleGlassCollier is { Node.IsShown: false });
    }
}
