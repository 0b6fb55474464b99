namespace Velbrand;

// Doors that the hero opens with his hands.
public sealed partial class PlayerControl
{
    /// <summary>How far from the door the hero stands: to its right, and to its left.</summary>
    private const float DoorToLeft = 2, DoorToRight = 2.5f;

    public bool isOpeningDoor => deed is OpeningDoor;

    /// <param name="state">Not used: all doors open in the same way.</param>
    /// <param name="xPos">Where the door is.</param>
    public void TriggerDoorAnimation(float state, float xPos)
    {
        if (isOpeningDoor)
            return;
        float way = xPos - Node.Place.X;
        SetVelocityZero();
        CheckAndFlip(way);
        if (way != 0)
            Node.Place = Node.Place with { X = way < 0 ? xPos + DoorToLeft : xPos - DoorToRight };
        Do(new OpeningDoor(this));
    }
}
