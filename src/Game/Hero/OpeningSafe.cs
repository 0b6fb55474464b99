namespace Velbrand;

/// <summary>The hero walks up to a safe and opens it. Nobody can reach him meanwhile.</summary>
internal sealed class OpeningSafe(PlayerControl hero, CollectibleSafe safe) : Deed(hero)
{
    public override Allows Allows => Allows.KnockDown;

    public override void Begin() => Hero.IsPlayerAccessible = false;

    public void Finish() => Done();

    protected override void End(bool isCutOff)
    {
        Hero.makePlayerAccesssible();
        if (!isCutOff)
            return;
        safe.Forget();
        Hero.ReturnToDepth();
    }
}
