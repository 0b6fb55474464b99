namespace Velbrand;

/// <summary>Adds another scene to the mission when the hero comes near, once.</summary>
public sealed class LevelExtender : Component
{
    public string NextScene = "";

    private bool isAdded;

    public override void TouchBegan(in Contact contact)
    {
        if (isAdded || !contact.IsHero())
            return;
        isAdded = true;
        World.Scenes.LoadInBackground(NextScene, add: true);
    }
}
