namespace Velbrand;

/// <summary>
/// Barrels that stand together. They blow up one after the other, but hurt at once and together. While the hero stands beside them, guards may
/// aim at them instead of him.
/// </summary>
public abstract class BarrelGroup : Explosive, IRemembered
{
    private const float NearPart = 0.8f;

    /// <summary>In the order in which they explode.</summary>
    public List<Barrels> barrels = [];
    public Box parentBounds;
    /// <summary>The hero is beside the barrels, or their blast reached him.</summary>
    public bool isPlayerEffected;

    private readonly Hit[] heroes = new Hit[3];

    protected override Vector2 Centre => parentBounds.Centre;

    protected override bool ReachesHero
    {
        get => isPlayerEffected;
        set => isPlayerEffected = value;
    }

    /// <summary>How guards die in the blast.</summary>
    protected virtual string DeathOfGuards => DeathClip.Mine;

    /// <summary>The hero is in reach of the blast.</summary>
    public bool WouldHitHero => (Mission.playerController?.bounds ?? Mission.qvPlayerController?.bounds) is { } hero
        && Vector2.Distance(Centre, Vector2.Clamp(Centre, hero.Min, hero.Max)) <= explosionRadius;

    /// <summary>The object that carries the group: the group is found, aimed at and recorded by it.</summary>
    protected Node Group => Node.Parent!;

    public override void FirstFrame()
    {
        if (Group.Get<BoxCollider>() is { } box)
            parentBounds = box.Bounds;
    }

    public override void EachFrame()
    {
        if (!IsExploded())
            CheckIfPlayerInBarrelRegion();
    }

    public override Node? GetParentGameObject() => Group;

    public override bool IsEnemyInRange()
    {
        foreach (Hit hit in World.Physics.FindAll(Probe.Circle(Centre, explosionRadius), Layers.HitBox).ToArray())
        {
            if (hit.Node.Tag == Tags.Enemy && !IsBehindWall(hit.Collider)
                && (hit.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false } || hit.Node.GetAbove<QVEnemyPatrol>() is { isEnemyDied: false }))
                return true;
        }
        return false;
    }

    public void CheckIfPlayerInBarrelRegion()
    {
        bool isNear = false;
        int count = World.Physics.Find(Probe.Circle(Centre, NearPart * explosionRadius), Layers.Hero, heroes);
        for (int i = 0; i < count; i++)
            isNear |= heroes[i].Collider is CapsuleCollider;
        if (isNear ? !isPlayerEffected || NearestToHero is null : isPlayerEffected)
            SetPlayerNearBarrel(isNear);
    }

    public void SetPlayerNearBarrel(bool status)
    {
        isPlayerEffected = status;
        NearestToHero = status ? this : null;
    }

    /// <summary>The explosive that the hero stands beside.</summary>
    private static IExplosive? NearestToHero
    {
        get => IsEndless ? LevelManager.Instance?.qvPlayerController?.nearExplosiveBarrel : LevelManager.Instance?.playerController?.nearExplosiveBarrel;
        set
        {
            if (IsEndless)
            {
                if (LevelManager.Instance?.qvPlayerController is { } runner)
                    runner.nearExplosiveBarrel = value;
            }
            else if (LevelManager.Instance?.playerController is { } hero)
                hero.nearExplosiveBarrel = value;
        }
    }

    protected void ShowAll(bool isWhole)
    {
        foreach (Barrels barrel in barrels)
            barrel.Show(isWhole);
    }

    /// <summary>The common part: the blast, then one barrel after the other, then the neighbours.</summary>
    protected void Explode(float delay)
    {
        CheckEffectedObjects();
        StartRoutine(DamageEffectedUnits(delay));
        foreach ((int i, Barrels barrel) in barrels.Index())
            StartRoutine(ExplodeBarrel(barrel, delay + i * GameConstants.CHAIN_EXPLOSION_DELAY));
        SetOffOthers();
    }

    /// <summary>A hero who retries just as the barrels explode would still be hurt by them, as would the guards.</summary>
    public virtual void Undo()
    {
        StopAllRoutines();
        ShowAll(isWhole: true);
    }

    /// <summary>One barrel bursts, with its effects and sounds.</summary>
    protected abstract IEnumerator<Wait> ExplodeBarrel(Barrels barrel, float delay);

    protected void ShowFireball(Barrels barrel, string template)
    {
        const float height = 2.2f, shownFor = 2;
        if (World.Resources.Load<Template>(template)?.Build(barrel.Node.Position + new Vector3(0, height, 0)) is { } fireball)
            Later(shownFor, () => fireball.Destroy());
    }

    private IEnumerator<Wait> DamageEffectedUnits(float delay)
    {
        if (delay > 0)
            yield return delay;
        NearestToHero = null;
        if (IsEndless)
            HurtGunmen();
        else
            HurtGuards();
        if (isPlayerEffected)
            HurtHero();
        HurtDevices();
        BreakGlass();
    }

    private void HurtGuards()
    {
        bool isBossHit = false;
        foreach (EnemyPatrol guard in effectedEnemies)
        {
            if (guard.isEnemyDied)
                continue;
            guard.propertiesComponent.searchTimerFactor = 1.5f;
            Mission.objectiveController.UpdateObjective(ObjectiveType.KillUsingBarrelExplosion);
            guard.CheckAndDie(BlastOn(guard, DamageTo(guard.Node)) with { Clip = DeathOfGuards });
        }
        foreach (EnemyPatrol guard in effectedEnemies)
            isBossHit |= guard is { isEnemyDied: false, IsBoss: true };
        if (!isBossHit)
            Mission.enemyController.CheckAndTriggerVantrelActionAfterCufflinkMineExplosion();
    }
}
