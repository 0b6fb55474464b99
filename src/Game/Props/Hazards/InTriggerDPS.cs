/*
 * Hurts whoever overlaps its box at regular intervals, found by a physics query and not by touch
 * events. FirstFrame turns damagePerSecond and frequency into an interval and the damage for each
 * one. PhysicsStep counts the time and calls HurtAll, which sorts the hit boxes by tag into guards
 * and heroes. Fire passes damagePerSecond on to ApplyBurn, while acid deals damagePerInterval
 * through CheckAndDie.
 */
namespace Velbrand;

/// <summary>Acid or fire that hurts everybody in it, a set number of times a second.</summary>
public sealed class InTriggerDPS : Component, IHarmful
{
    private const int MostHits = 32;

    public int damagePerSecond;
    public float frequency = 1;
    public DebuffDamageType damageType;
    public float timeElapsed;
    public BoxCollider? thisBoxCollider;
    public PlayerControl? player_temp;
    public EnemyPatrol? enemy_temp;
    public int damagePerInterval;
    public float timeInterval;
    public Vector2 center;

    private readonly Hit[] inside = new Hit[MostHits];

    public override void FirstFrame()
    {
        thisBoxCollider = Node.Get<BoxCollider>();
        // Both divisions below need a value above 0: at 0 the interval would be infinite and
        // nobody would be hurt.
        if (frequency <= 0)
        {
            Log.Write($"{Node.Path}: frequency has to be above 0");
            frequency = 1;
        }
        timeElapsed = 0;
        timeInterval = 1 / frequency;
        // The cast drops the fraction: 10 a second at a frequency of 4 gives 2.5, so 2 every 0.25
        // seconds.
        damagePerInterval = (int)(damagePerSecond / frequency);
    }

    public override void PhysicsStep()
    {
        // The steps add up to a little less than their exact sum.
        const float nearly = 1e-4f;
        // In the tower the hero runs on while the world waits for a gunman's shot.
        if (GameManager.Instance is { isInfiniteLevel: false, timeManager.IsPaused: true })
            return;
        timeElapsed += World.Time.StepLength;
        // With steps of 0.02 and an interval of 0.5, 25 steps may add up to 0.49999. The tolerance
        // lets the 25th step count, where an exact comparison would wait for the 26th.
        if (timeElapsed < timeInterval - nearly)
            return;
        // Starts from zero without carrying a remainder, so one physics step causes one round of
        // damage at most.
        timeElapsed = 0;
        HurtAll();
    }

    private void HurtAll()
    {
        if (thisBoxCollider is not { } box)
            return;
        center = box.Bounds.Centre;
        // The array is reused for each query and holds 32 hits, so only the first count entries
        // belong to this one.
        int count = World.Physics.Find(Probe.Box(center, box.Size), Layers.HitBox, inside);
        while (--count >= 0)
        {
            Node node = inside[count].Node;
            if (node.Tag == Tags.Enemy)
                HurtGuard(node.GetAbove<EnemyPatrol>());
            else if (node.Tag == Tags.Player)
                HurtHero();
        }
    }

    private void HurtGuard(EnemyPatrol? guard)
    {
        // Stored before the check, so it can also hold null or a guard who is already dead.
        enemy_temp = guard;
        if (guard is not { isEnemyDied: false })
            return;
        if (damageType == DebuffDamageType.fire)
            guard.ApplyBurn(damagePerSecond);
        else
            guard.CheckAndDie(new(damagePerInterval) { Clip = DeathClip.Acid });
    }

    private void HurtHero()
    {
        // The tower has its own hero, so player_temp is left untouched there.
        if (GameManager.Instance.isInfiniteLevel)
        {
            HurtRunner();
            return;
        }
        player_temp = LevelManager.Instance?.playerController;
        if (player_temp is not { isDead: false } hero)
            return;
        if (damageType == DebuffDamageType.fire)
        {
            hero.ApplyBurn(damagePerSecond);
            return;
        }
        // Set only around CheckAndDie, so that the flag marks this damage as acid and no later
        // damage.
        hero.chemicalBarrelDamage = true;
        hero.CheckAndDie(new(damagePerInterval) { IgnoresArmour = true });
        hero.chemicalBarrelDamage = false;
    }

    private void HurtRunner()
    {
        if (LevelManager.Instance?.qvPlayerController is not { isDead: false } runner)
            return;
        if (damageType == DebuffDamageType.fire)
        {
            runner.ApplyBurn(damagePerSecond);
            return;
        }
        runner.chemicalBarrelDamage = true;
        runner.CheckAndDie(new(damagePerInterval) { IgnoresArmour = true });
        runner.chemicalBarrelDamage = false;
    }
}
