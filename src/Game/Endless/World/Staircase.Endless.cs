namespace Velbrand;

// The hero of the endless mode follows the steps too.
public sealed partial class Staircase
{
    private void Tell(QVPlayerControl runner, bool isHere)
    {
        if (InclinedPath)
            runner.OnInclinedPath = isHere;
        else if (!isHere || !runner.IsJumping)
            runner.IsOnStaircases = isHere;
    }
}
