namespace Velbrand;

// Guards spawned during play: through the doors of the room on the screen, or out of a lift.
public sealed partial class EnemyController
{
    private const string Templates = "Prefabs/Lvl_Prefabs/Enemies/";
    private const float BehindDoor = 5, Apart = 7, LiftDepth = 26.3f;
    private const float SecondStorey = 31, ThirdStorey = 61;

    /// <summary>At their first meeting the boss flees before he has lost all of his health; at the last one he has twice as much.</summary>
    private static int LevelOfBoss => (GameManager.Instance.currentChapterIndex == 5, GameManager.Instance.hardLevelSelected) switch
    {
        (true, false) => 3,
        (true, true) => 5,
        (false, false) => 1,
        (false, true) => 2,
    };

    /// <summary>Creates one guard, who is on the list at once.</summary>
    /// <param name="facing">True: to the right.</param>
    /// <param name="patrolDisable">The guard waits in a lift until it lets him out.</param>
    /// <param name="roomCollider">The guard's room; null: the one on the screen.</param>
    public IEnumerator<Wait> CreateEnemy(Vector3 position, bool facing, bool patrolDisable, EnemyType type, bool isRoboticDog, BoxCollider? roomCollider,
        Action? onDeathAction)
    {
        if (type == EnemyType.kMeetVantrel)
            yield return 0.1f;
        string name = genarateHadrik ? World.Current.Random.Next(1, 10) >= 6 ? "HadrikEnemy2" : "HadrikEnemy"
            : isRoboticDog ? "RoboticDog" : GetEnemyName(type);
        Node? created = World.Resources.Load<Template>(Templates + name)?.Build(position, parent: levelAssets);
        if (created?.Get<EnemyPatrol>() is not { } guard)
            yield break;
        enemiesList.Add(guard);
        guard.id = ++lastId;
        created.Name = Invariant.Text(guard.id);
        guard.idleByDefault = guard.isEnemySpawnedAtLift = patrolDisable;
        guard.IsFacingRight = facing;
        guard.isEnemySpawned = guard.skipRevive = true;
        guard.canLevelFinish = levelFinishedWithPlayerDeath;
        guard.roomSizeCollider = roomCollider ?? LevelManager.Instance?.cameraController?.roomFollow;
        if (type == EnemyType.kMeetVantrel)
            guard.propertiesComponent.enemyLevel = LevelOfBoss;
        guard.propertiesComponent.GetEnemyInfo();
        if (onDeathAction is not null)
            guard.enemyBehaviour.OnDeathAction += onDeathAction;
        if (type == EnemyType.kMeetVantrel)
            guard.enemyBehaviour.inivisbleGlassCollider = inivisbleGlassCollier;
        if (IsLiftLesson(onDeathAction))
            guard.MoveEnemyFromLiftWithDelay();
        yield return Wait.Frame;
    }

    /// <summary>Brings guards into the room on the screen, if it has a way in.</summary>
    public void SpawnEnemies(int numberOfEnemies, bool isRoboticDog, BoxCollider? roomCollider, Action? onDeathAction)
    {
        if (LevelManager.Instance is not { cameraController.roomFollow: { } room, playerController: { } hero })
            return;
        Box box = room.Bounds;
        float reach = box.Size.X * (GameManager.Instance.currentChapterIndex == 10 ? 2 : 1);
        if (IsLiftLesson(onDeathAction) && SpawnAtLifts(box, hero.Node.Position.Y, numberOfEnemies, isRoboticDog, roomCollider, onDeathAction))
            return;
        float storey = ChooseStorey(box.Size.Y, hero.Node.Position.Y);
        if (SpawnAtDoors(box.Centre.X, box.Min.Y + storey, onDeathAction))
            return;
        if (SpawnAtDoors(hero.Node.Position.X, FloorUnder(hero, box.Min.Y, box.Min.Y + storey), onDeathAction))
            return;
        SpawnAtDoors(box.Centre.X, box.Min.Y + (box.Size.Y > 60 ? ThirdStorey : 1), null);

        bool SpawnAtDoors(float x, float floor, Action? onDeath)
        {
            Vector3 from = new(x, floor + 4, Depths.Guards);
            Layer layers = Layers.WallwithDoor | Layers.Ground;
            Vector3 left = GetDoorPosition(from, -Vector3.UnitX, reach, layers, -BehindDoor, floor, -1),
                right = GetDoorPosition(from, Vector3.UnitX, reach, layers, BehindDoor, floor, 1);
            if (left == Vector3.Zero && right == Vector3.Zero)
                return false;
            SpwanEnemiesForDoor(numberOfEnemies, right, left, isRoboticDog, roomCollider, onDeath);
            return true;
        }
    }

    /// <summary>The place behind the next door in a direction, or zero when it is locked or there is none.</summary>
    /// <param name="yPos">Its height, but never below the door's sill: the hero may be in a pit.</param>
    public Vector3 GetDoorPosition(Vector3 fromPosition, Vector3 direction, float distance, Layer layerMask, float xOffset, float yPos, float screenSide)
    {
        Probe way = Probe.Ray(new(fromPosition.X, fromPosition.Y), new(direction.X, direction.Y), distance);
        return World.Physics.Find(way, layerMask, out Hit hit) && hit.Node.Layer == Layers.WallwithDoor
            && hit.Node.GetBelow<TwoPanelDoor>(hidden: true) is { isDoorLocked: false }
            ? new(hit.Node.Position.X + xOffset, MathF.Max(yPos, hit.Node.Position.Y), Depths.Guards) : Vector3.Zero;
    }

    /// <summary>The guards come alternately from the left and the right, the farthest first.</summary>
    public void SpwanEnemiesForDoor(int numberOfEnemies, Vector3 rightDoorPosition, Vector3 leftDoorPosition, bool isRoboticDog, BoxCollider? roomCollider,
        Action? onDeathAction)
    {
        if (rightDoorPosition == Vector3.Zero && leftDoorPosition == Vector3.Zero)
            return;
        int created = 0;
        for (float away = Apart * (numberOfEnemies - 1); created < numberOfEnemies; away -= Apart)
        {
            Come(leftDoorPosition, -away);
            Come(rightDoorPosition, away);
        }

        void Come(Vector3 door, float behind)
        {
            if (door == Vector3.Zero || created >= numberOfEnemies)
                return;
            created++;
            StartRoutine(CreateEnemy(door + new Vector3(behind, 0, 0), facing: false, patrolDisable: false, EnemyType.kNormal1, isRoboticDog, roomCollider, onDeathAction));
        }
    }

    public IEnumerator<Wait> SpawnEnemiesAtLift(int numberOfEnemies, Vector3 liftPosition, BoxCollider? roomCollider, Action? onDeathAction)
    {
        for (int i = 0; i < numberOfEnemies; i++)
        {
            StartRoutine(CreateEnemy(liftPosition, facing: true, patrolDisable: true, EnemyType.kNormal1, isRoboticDog: false, roomCollider,
                onDeathAction));
            yield return 0.25f;
        }
    }

    public string GetEnemyName(EnemyType enemyType) => enemyType == EnemyType.kMeetVantrel ? "Vantrel" : World.Current.Random.Next(1, 10) switch
    {
        >= 7 => "NormalEnemy2",
        <= 3 => "Enemy",
        _ => "SecondEnemy",
    };

    /// <summary>In the hard game the lesson about cameras sends its guards by lift.</summary>
    private static bool IsLiftLesson(Action? onDeathAction) =>
        onDeathAction is not null && GameManager.Instance is { hardLevelSelected: true, currentChapterIndex: 2 };

    private bool SpawnAtLifts(Box room, float heroY, int count, bool isRoboticDog, BoxCollider? roomCollider, Action? onDeathAction)
    {
        List<Vector3> lifts = LiftsAt(room, room.Min.Y + 1.5f), near = LiftsAt(room, heroY + 0.5f);
        if (near.Count == 0)
            return false;
        lifts.Add(near[0]);
        if (count > 1 && lifts.Count == 1)
        {
            StartRoutine(SpawnEnemiesAtLift(count, lifts[0], roomCollider, onDeathAction));
            return true;
        }
        for (int i = 0; i < count; i++)
            StartRoutine(CreateEnemy(lifts[i % lifts.Count], facing: true, patrolDisable: true, EnemyType.kNormal1, isRoboticDog, roomCollider, onDeathAction));
        return true;
    }

    private List<Vector3> LiftsAt(Box room, float y)
    {
        List<Vector3> found = [];
        foreach (Hit hit in World.Physics.FindAll(Probe.Ray(new(room.Min.X, y), Vector2.UnitX, room.Size.X), Layer.Everything))
            if (hit.Node.Get<ElevatorStop>() is not null)
                found.Add(new(hit.Collider.Bounds.Centre.X, hit.Node.Position.Y, LiftDepth));
        return found;
    }

    /// <summary>Height of the floor above that of the room: usually the hero's storey or one near it.</summary>
    private static float ChooseStorey(float height, float heroY)
    {
        if (height > ThirdStorey && heroY > 40)
            return World.Current.Random.Next(1, 6) <= 3 ? ThirdStorey : SecondStorey;
        if (height > SecondStorey && heroY > 20)
            return World.Current.Random.Next(1, 8) >= 5 ? SecondStorey : 1;
        return 1;
    }

    private float FloorUnder(PlayerControl hero, float lowest, float otherwise)
    {
        Vector2 place = hero.Node.Place;
        if (hero is { IsGrounded: true, IsInLadder: false })
            return place.Y;
        return World.Physics.Find(Probe.Line(place, new(place.X, lowest)), Layers.WallwithDoor | Layers.Ground, out Hit floor)
            ? floor.Collider.Bounds.Centre.Y + 1 : otherwise;
    }
}
