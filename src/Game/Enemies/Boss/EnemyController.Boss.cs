namespace Velbrand;

// The boss's entrance.
public sealed partial class EnemyController
{
    public void SpawnVantrel()
    {
        if (LevelManager.Instance is not { playerController: { } hero } mission)
            return;
        int chapter = GameManager.Instance.currentChapterIndex;
        if (chapter == 5)
            DialogueController.instance?.EnableHudUI(true);
        hero.IsPlayerInCombatMode = true;
        if (chapter == 10)
            CreateVantrel();
        if (chapter != 5 || mission.cameraController is not { } camera)
            return;
        cameraPosition = camera.GetCameraPosition();
        hero.SetVelocityZero();
        DialogueController.instance?.DisableHUD();
        // The boss's head has to stay below his speech bubble.
        const float talk = 2.5f;
        // Both are in the picture on narrow screens too. The camera itself makes up for those narrower than 4:3.
        float depth = -30 * Math.Clamp(16 / 9f * World.Screen.Size.Y / World.Screen.Size.X, 1, 4 / 3f);
        camera.SetMaxZoomDistance(new(hero.Node.Position.X + 15, hero.PlayerBoxCollider.Bounds.Centre.Y + talk, depth), CreateVantrel, 0.5f, checkForMovementEnable: true);
    }

    public void CreateVantrel()
    {
        genarateHadrik = false;
        if (LevelManager.Instance is not { cameraController.roomFollow: { } room, playerController: { } hero } mission)
            return;
        Vector3 place;
        switch (GameManager.Instance.currentChapterIndex)
        {
            case 5:
                place = FarAbove(mission, hero);
                GetGlassComponentInCurrentRoom(false);
                break;
            case 10:
                place = new(room.Bounds.Centre.X + 20, hero.Node.Position.Y, Depths.Guards);
                GetGlassComponentInCurrentRoom(true);
                break;
            default:
                return;
        }
        StartRoutine(CreateEnemy(place, facing: false, patrolDisable: false, EnemyType.kMeetVantrel, isRoboticDog: false, room, onDeathAction: null));
    }

    /// <summary>
    /// The boss comes through the only pane with an invisible wall. That wall goes with him, also when the hero has broken the glass before.
    /// </summary>
    public void GetGlassComponentInCurrentRoom(bool enbaleMesh)
    {
        if (World.FindAll<GlassScattering>(hidden: true).Find(static pane => pane.invisibleColldier is not null) is not { } pane)
            return;
        if (enbaleMesh)
            pane.EnableGlassBreakMesh(true);
        inivisbleGlassCollier = pane.invisibleColldier;
    }

    /// <summary>The boss had fled before the player left the mission: the invisible wall does not keep the hero from going back.</summary>
    internal void OpenBossRoom()
    {
        GetGlassComponentInCurrentRoom(enbaleMesh: false);
        inivisbleGlassCollier?.Node.Active = false;
    }

    /// <summary>
    /// Five screens to the right and six up: the boss flies in from out of sight. On an upright screen that would be far too high, and the hero waits.
    /// </summary>
    private static Vector3 FarAbove(LevelManager mission, PlayerControl hero)
    {
        if (mission.mainDriver?.mainCamera is not { } camera)
            return hero.Node.Position + new Vector3(100, 100, 0);
        Vector2 place = camera.Node.Place + new Vector2(9 * camera.HalfWidth, 11 * MathF.Min(camera.HalfWidth, camera.HalfHeight));
        return new(place, Depths.Guards);
    }
}
