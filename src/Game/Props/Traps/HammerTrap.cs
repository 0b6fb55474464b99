namespace Velbrand;

/// <summary>The head of a hammer that hangs under the ceiling. Its animation brings it down and reports how far it is.</summary>
public sealed class HammerTrap : Component
{
    private const string HitDown = "HitDown";

    public Node? smokeObject;
    public Node? HammerBase;
    public bool movingDown = true;

    public override void TouchBegan(in Contact contact) => Crush(contact);

    /// <summary>Lucky armour may have made the hammer miss, but the hero still lies under it.</summary>
    public override void TouchStayed(in Contact contact) => Crush(contact);

    public void HitHammer() => Node.Get<Animator>()?.Set(HitDown, true);

    public void HammerDownStart() => movingDown = true;

    public void HammerDownHit()
    {
        smokeObject?.Active = true;
        Sound.Play("sfx_platform_drop_metal", Sound.AnyPitch);
        Later(0.8f, DisableSmokeEffect);
        Rest();
    }

    public void HammerUpReached()
    {
        DisableSmokeEffect();
        Rest();
    }

    private void Crush(in Contact contact)
    {
        if (movingDown && contact.Hero() is { isDead: false, skipHealthDeduction: false } hero)
            hero.MovingPlatformDeathCrush(false);
    }

    private void Rest()
    {
        movingDown = false;
        Node.Get<Animator>()?.Set(HitDown, false);
    }

    private void DisableSmokeEffect() => smokeObject?.Active = false;
}
