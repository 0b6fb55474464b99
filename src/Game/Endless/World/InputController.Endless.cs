namespace Velbrand;

// In the endless mode every finger that goes down is a tap at once: it need not be lifted first.
public sealed partial class InputController
{
    private void TellThumbs()
    {
        foreach (Finger finger in World.Touches.All)
            if (finger.Phase == TouchPhase.Began && !World.Interface.Owns(finger.Id) && !Utility.IsUIObject(finger.Position))
                OnSingleTap?.Invoke(finger.Position);
    }
}
