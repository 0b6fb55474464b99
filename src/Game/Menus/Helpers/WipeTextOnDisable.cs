namespace Velbrand;

/// <summary>A text that is gone when it is shown again.</summary>
public sealed class WipeTextOnDisable : Component
{
    private Label? txt;

    public override void Created() => txt = Node.Get<Label>();

    public override void Disabled() => txt?.Text = "";
}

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

public sealed class DemoScreen : Component;
