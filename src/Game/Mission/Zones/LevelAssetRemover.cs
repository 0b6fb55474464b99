namespace Velbrand;

/// <summary>A place from which the hero does not return: what is behind him is removed some seconds after he arrives.</summary>
public sealed class LevelAssetRemover : Component
{
    private const float TimeToPass = 6, TimeToEnd = 2;

    public Node? PreviousLevel;

    private bool isStarted;

    public override void TouchBegan(in Contact contact)
    {
        if (isStarted || !contact.IsHero())
            return;
        isStarted = true;
        Later(TimeToPass, RemovePrevious);
    }

    private void RemovePrevious()
    {
        PreviousLevel?.Destroy();
        PreviousLevel = null;
        Later(TimeToEnd, () => Node.Destroy());
    }
}
