namespace Velbrand;

/// <summary>The lift at the right end of a floor. It stands open, and catches a hero who runs or flies into it.</summary>
public sealed class TowerLift : Component
{
    private const float Open = 2.95f;

    public PictureRenderer cabin = null!;
    public PictureParts doors = null!;
    public WorldText number = null!;

    /// <summary>Called before the lift is activated.</summary>
    /// <param name="colours">Colours of the walls around the lift.</param>
    public void Paint(string colours, int floor)
    {
        cabin.Sprite = Find("lift_tower_cabin");
        doors.Sprite = Find("lift_tower");
        number.Text = Invariant.Text(floor);

        Sprite? Find(string picture) => World.Resources.Load<Sprite>($"Art/props/{picture}@{colours}") ?? World.Resources.Load<Sprite>($"Art/props/{picture}");
    }

    public override void FirstFrame()
    {
        Push("left", -Open);
        Push("right", Open);

        void Push(string leaf, float aside)
        {
            if (doors.Node.Find(leaf) is { } door)
                door.LocalPosition += new Vector3(aside, 0, 0);
        }
    }

    public override void TouchBegan(in Contact contact) => Meet(contact);

    public override void TouchStayed(in Contact contact) => Meet(contact);

    private void Meet(in Contact contact)
    {
        if (contact.Runner() is { } hero)
            Tower.Instance?.TakeLift(hero, Node.Place);
    }
}
