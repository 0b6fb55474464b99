namespace Velbrand;

/// <summary>A beam that kills everybody who touches it, guards too.</summary>
public sealed class LaserTrap : Component, IHarmful
{
    public bool trapEnabled;
    public LaserType currentLaserType;

    /// <summary>How the victim falls: away from an upright beam, or over one at his feet.</summary>
    private float DeathPose => currentLaserType is LaserType.NORMAL or LaserType.ONOFFVERTICAL or LaserType.CROSS ? 1 : 0;

    public override void FirstFrame() => trapEnabled = true;

    public override void TouchBegan(in Contact contact) => Burn(contact);

    /// <summary>The hero may already stand there, after leaving a hiding spot or a lift.</summary>
    public override void TouchStayed(in Contact contact) => Burn(contact);

    private void Burn(in Contact contact)
    {
        if (!trapEnabled)
            return;
        if (contact.Hero() is { IsPlayerHidden: false, playerInsiderElevator: false, isDead: false } hero)
            hero.PerformPlayerLaserDeath(DeathPose);
        contact.Runner()?.PerformPlayerLaserDeath(DeathPose);
        if (contact.Other.Node.Layer == Layers.Enemy && contact.Other.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false } guard)
            guard.PerformLaserDeath();
    }
}
