/*
 * Spins the prize disc and settles the result. Turn draws the stopping angle before anything
 * moves, EachFrame eases disc and ring towards it through Pose, and Stop credits and shows the
 * prize. Disabled also calls Stop in mid-turn, so _isStarted tells whether a prize is still due.
 */
namespace Velbrand;

// The disc and the ring around it turn against each other, past a pointer that clicks at every peg.
public sealed partial class spinWheel
{
    private const float TurnTime = 4, Turns = 7 * 360, Peg = 45, FirstPeg = 7.5f, Flick = 12, FlickTime = 0.08f;

    private bool _isStarted;
    private float _finalAngle, _startAngle, _currentLerpRotationTime;
    private int lastPeg;

    /// <summary>The disc and the ring.</summary>
    public Node spinWheelAsset = null!, outerWheel = null!;
    public Node pointer = null!;

    public override void EachFrame()
    {
        if (!_isStarted)
            return;
        _currentLerpRotationTime += World.Time.Delta;
        bool isOver = _currentLerpRotationTime > TurnTime;
        float way = GentleAtBothEnds(Math.Min(_currentLerpRotationTime / TurnTime, 1));
        Pose(way);
        if (isOver)
            Stop();
    }

    private void Turn()
    {
        Session.currentDayActiveTime = 0;
        isFreeSpin = false;
        spinButton.Interactable = false;
        dismissButton.Active = false;
        _currentLerpRotationTime = 0;
        randomFinalAngle = _sectorsAngles[World.Random.Next(_sectorsAngles.Length)];
        _finalAngle = -(randomFinalAngle + Turns);
        _isStarted = true;
    }

    private void Stop()
    {
        _isStarted = false;
        // A turn cut short by Disabled has not reached its end yet.
        Pose(1);
        // Drops the whole turns and keeps the sign: a draw of 75 ends at -2595 and leaves -75, the
        // same pose.
        _startAngle = _finalAngle % 360;
        dismissButton.Active = true;
        // Comes before ShowSpins, which reads the count of spins taken.
        AddRewardsAndUpdateUi();
        ShowWin();
        ShowSpins();
    }

    private void TurnBack()
    {
        (_startAngle, lastPeg) = (0, 0);
        spinWheelAsset.LocalRotation = outerWheel.LocalRotation = Vector3.Zero;
    }

    private void Pose(float way)
    {
        float angle = _startAngle + (_finalAngle - _startAngle) * way;
        spinWheelAsset.LocalRotation = new(0, 0, angle);
        outerWheel.LocalRotation = new(0, 0, _startAngle + (-_finalAngle - _startAngle) * way);
        // At angle 0 this is 0, matching the reset lastPeg; just below -7.5 it becomes -1, the
        // first click.
        int peg = (int)MathF.Floor((angle + FirstPeg) / Peg);
        if (peg == lastPeg)
            return;
        lastPeg = peg;
        pointer.LocalRotation = new(0, 0, Flick);
        pointer.TurnLocalTo(Vector3.Zero, FlickTime);
        TapSound.Play("sfx_wheel_tick");
    }

    /// <summary>
    /// Speed is zero at 0 and 1; 0.5 gives 0.5.
    /// </summary>
    private static float GentleAtBothEnds(float x) => x * x * x * (x * (6 * x - 15) + 10);
}
