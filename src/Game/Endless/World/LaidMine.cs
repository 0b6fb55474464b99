namespace Velbrand;

/// <summary>One of the hero's own mines, laid by the gunmen. It explodes when anybody steps on it or is thrown on it.</summary>
public sealed class LaidMine : Component
{
    private const string Template = "Prefabs/DevPrefabs/CufflinkMine";

    /// <summary>The height from which the mine drops: it arms itself when it lands.</summary>
    private const float Above = 0.4f;

    private CufflinkMine? mine;

    /// <summary>The mine has gone off.</summary>
    public bool IsOver => mine is { Gone: true } or { isMineExploded: true };

    public override void FirstFrame()
    {
        mine = World.Resources.Load<Template>(Template)?.Build(Node.Position + new Vector3(0, Above, 0), parent: Node).Get<CufflinkMine>();
        mine?.leftRange?.Colour = AimLine.Danger;
        mine?.rightRange?.Colour = AimLine.Danger;
    }

    public override void TouchBegan(in Contact contact) => Meet(contact);

    public override void TouchStayed(in Contact contact) => Meet(contact);

    private void Meet(in Contact contact)
    {
        if (contact.Runner() is { IsJumping: false } && mine is { Gone: false, isCufflinkMineLanded: true } armed)
            armed.StartExplosion(0);
    }
}
