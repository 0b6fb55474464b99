namespace Velbrand;

// The hero of the endless mode follows the steps too.
public sealed partial class Staircase
{
    private static QVPlayerControl? RunnerOf(in Contact contact) =>
        contact.Other is CapsuleCollider && contact.Other.Node.Layer == Layers.Hero ? contact.Other.Node.GetAbove<QVPlayerControl>() : null;

    private void Tell(QVPlayerControl runner, bool isHere)
    {
        if (InclinedPath)
            runner.OnInclinedPath = isHere;
        else if (!isHere || !runner.IsJumping)
            runner.IsOnStaircases = isHere;
    }
}
