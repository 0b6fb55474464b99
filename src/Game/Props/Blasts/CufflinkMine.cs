namespace Velbrand;

/// <summary>
/// A cufflink mine or a grenade in flight; the tag says which. The mine lies down, beeps, draws the guards of its room and waits for one of them.
/// The grenade explodes by itself.
/// </summary>
public sealed partial class CufflinkMine : Explosive, IRemembered
{
    private const float Fuse = 2;

    public Node? explosionEffect, mainModel;
    public BoxCollider? roomSizeCollider;
    /// <summary>The body of the mine; the middle of the blast.</summary>
    public Collider mainCollider = null!;
    /// <summary>Detects guards once the mine lies.</summary>
    public Collider mineTrigger = null!;
    /// <summary>Helps the mine to hit things in flight.</summary>
    public Collider? hitMarginCollider;
    public Body cufflinkRigidBody = null!;
    public PictureRenderer? leftRange, rightRange;
    public SoundSource? audioSource;
    public bool isCufflinkMineLanded, isMineExploded;
    /// <summary>The blast hit the boss: its effect is shown later.</summary>
    public bool wait;
    public Vector2 center;

    /// <summary>The blast reached the hero.</summary>
    private bool granadeHitsPlayer;
    private bool isExplosionStarted;

    protected override Vector2 Centre => center = mainCollider.Bounds.Centre;

    protected override Vector2 Origin => Node.Place;

    protected override bool ReachesHero
    {
        get => granadeHitsPlayer;
        set => granadeHitsPlayer = value;
    }

    private bool IsMine => Node.Tag == Tags.CufflinkMine;

    private string Code => IsMine ? Constants.CUFFLINK_MINE : Constants.GRENADE;

    public override void Created()
    {
        audioSource = Node.Get<SoundSource>();
        cufflinkRigidBody = Node.Get<Body>()!;
        mineTrigger.On = false;
        leftRange?.Node.Active = false;
        rightRange?.Node.Active = false;
        explosionEffect?.Active = false;
        lastHeight = Node.Position.Y;
        if (LevelManager.Instance is not { } mission)
            return;
        damage = IsEndless ? mission.qvPlayerController?.GetCufflinkMineDamage(Code) ?? 0 : mission.playerController?.GetCufflinkMineDamage(Code) ?? 0;
        if (IsMine)
            mission.NoteForRevive(this);
    }

    /// <summary>The mine or grenade was thrown.</summary>
    public void Init(Vector2 velo)
    {
        if (!IsMine)
            StartExplosion(Fuse);
    }

    public override bool IsExploded() => isMineExploded;

    public override bool IsEnemyInRange() => false;

    public override Node? GetParentGameObject() => null;

    public override void StartExplosion(float delay)
    {
        if (!isExplosionStarted)
            StartRoutine(IsMine ? ExplodeCufflinkMineWithDelay(delay) : ExplodeGranade(delay));
    }

    /// <summary>A guard stepped on the mine; quick guards are caught before they are past it, heavy ones when they stand on it.</summary>
    public void ExplodeCufflinkMine(EnemyPatrol? enemy)
    {
        StartExplosion(enemy?.Kind.MineDelay ?? 0);
    }

    /// <summary>The hero is revived at a checkpoint before he threw it.</summary>
    public void ResetOnCheckpoint() => Node.Destroy();

    void IRemembered.Undo() => ResetOnCheckpoint();

    /// <summary>Remembers the room in which the mine is.</summary>
    public void CalculateBounds() => roomSizeCollider = World.RoomAt(mainCollider.Bounds.Centre) ?? roomSizeCollider;

    public void HitEffectedUnits(bool isMine)
    {
        foreach (EnemyPatrol guard in effectedEnemies)
        {
            if (!guard.isEnemyDied)
                HitGuard(guard, isMine);
        }
        if (IsEndless)
            HurtGunmen();
        if (granadeHitsPlayer)
            HurtHero();
        granadeHitsPlayer = false;
        HurtDevices();
        SetOffOthers();
        BreakGlass();
    }

    private void HitGuard(EnemyPatrol guard, bool isMine)
    {
        guard.HitByCufflinkMine(DamageTo(guard.Node), Node.Position, Code);
        if (!isMine || roomSizeCollider is not { } room)
            return;
        Mission.enemyController.DisableCufflinkMode(room.Node, guard);
        wait |= guard.IsBoss;
    }

    private IEnumerator<Wait> ExplodeCufflinkMineWithDelay(float delay)
    {
        const float bossDelay = 0.4f, remains = 1;
        isExplosionStarted = true;
        yield return delay;
        wait = granadeHitsPlayer = false;
        CheckEffectedObjects();
        HitEffectedUnits(true);
        StopBeep();
        if (wait)
            yield return bossDelay;
        AlertRoom();
        Burst(0.15f);
        Later(remains, Vanish);
    }

    private IEnumerator<Wait> ExplodeGranade(float delay)
    {
        const float remains = 2;
        isExplosionStarted = true;
        yield return delay;
        granadeHitsPlayer = false;
        StopBeep();
        CheckEffectedObjects();
        HitEffectedUnits(false);
        Later(remains, Vanish);
        (cufflinkRigidBody.Velocity, cufflinkRigidBody.Spin, cufflinkRigidBody.Kind) = (Vector2.Zero, 0, BodyKind.Kinematic);
        CalculateBounds();
        AlertRoom();
        Burst(0);
    }

    private void Burst(float spread)
    {
        CameraShake.Blast();
        explosionEffect?.Active = true;
        mainModel?.Active = false;
        leftRange?.Node.Active = false;
        rightRange?.Node.Active = false;
        Node.Get<AudioAttenuation>()?.On = false;
        Sound.Play("sfx_grenade_explosion", Sound.PitchWithin(spread));
        isMineExploded = true;
        SetOffOthers();
    }

    private void AlertRoom()
    {
        if (!IsEndless && roomSizeCollider is { } room)
            Mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(room.Node);
    }

    private void Vanish() => Node.Destroy();

    private void StopBeep() => SoundManager.Instance.StopAmbientLoop(audioSource);
}
