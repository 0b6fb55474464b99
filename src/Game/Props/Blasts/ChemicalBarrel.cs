namespace Velbrand;

/// <summary>Barrels of acid, which burst when the prop that carries them is shot. Guards die of the acid, and no other guard hears it.</summary>
public sealed class ChemicalBarrel : BarrelGroup, IShootable
{
    public bool exploded;

    protected override string DeathOfGuards => DeathClip.Acid;

    public override bool IsExploded() => exploded;

    public void HandleBulletHit() => StartExplosion(0);

    public override void StartExplosion(float delay)
    {
        exploded = true;
        Explode(delay);
        Node.GetAbove<ShootableProp>()?.NoteAsSpent();
        if (!IsEndless)
            Mission.NoteForRevive(this);
    }

    public override void Undo()
    {
        base.Undo();
        exploded = false;
    }

    public void Reset() => Undo();

    public void SetInteractedOnResume()
    {
        ShowAll(isWhole: false);
        exploded = true;
    }

    protected override IEnumerator<Wait> ExplodeBarrel(Barrels barrel, float delay)
    {
        yield return delay;
        barrel.Show(isWhole: false);
        ShowFireball(barrel, "Prefabs/Effects/ExplosionChemical");
        CameraShake.Blast();
        Sound.Play("sfx_chemical_explosion", Sound.AnyPitch);
        SetPlayerNearBarrel(false);
    }
}
