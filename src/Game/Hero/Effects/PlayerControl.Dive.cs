namespace Velbrand;

// A dive or drop at somebody ends by touching him. A floor, a door or his own step aside may keep the two apart.
public sealed partial class PlayerControl
{
    private const float LongestStop = 0.5f, Progress = 0.1f;

    private float diveStopped;
    private Vector2 diveReached;

    private void WatchDive()
    {
        bool dives = isEnemyStabbed && !playerInHideAttack && (fallingFromAir || FallingFromHang) && stabEndDirection != Vector2.Zero;
        if (!dives || Vector2.Distance(Node.Place, diveReached) > Progress)
        {
            diveStopped = 0;
            diveReached = Node.Place;
            return;
        }
        diveStopped += World.Time.Delta;
        if (diveStopped < LongestStop)
            return;
        diveStopped = 0;
        Log.Write("the hero has missed whom he dived at");
        CancelAttack();
    }
}
