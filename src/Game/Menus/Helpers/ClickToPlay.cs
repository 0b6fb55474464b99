namespace Velbrand;

/// <summary>A tap anywhere starts or stops the particles of its object.</summary>
public sealed class ClickToPlay : Component
{
    public override void EachFrame()
    {
        if (!World.Touches.WentDown || Node.Get<Particles>() is not { } effect)
            return;
        if (effect.IsPlaying)
            effect.Stop();
        else
            effect.Play();
    }
}
