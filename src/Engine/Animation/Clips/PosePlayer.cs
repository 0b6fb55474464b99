namespace Velbrand.Engine;

/// <summary>Shows how a figure stands at any time of any clip. It is made once for a figure; nothing is allocated while it plays.</summary>
internal sealed class PosePlayer(Figure figure)
{
    private readonly Stance from = new(figure), to = new(figure);
    private readonly Pose between = new();
    private Moment? readyMoment;
    private float readyAim;

    /// <summary>Degrees added to the chest for breathing.</summary>
    public static float Breath(float clock) => 1.5f * MathF.Sin(clock * MathF.Tau / 2.4f);

    /// <param name="aim">Degrees by which an aiming arm is raised.</param>
    /// <param name="breath">Degrees added to the chest.</param>
    public void Show(FigureClip clip, float time, Stance into, float aim = 0, float breath = 0)
    {
        const float nearly = 0.00001f;
        if (clip.Loops && time >= clip.Turn)
            time %= clip.Turn;
        if (clip.Still)
            breath = 0;
        int last = clip.Moments.Length - 1, i = last;
        while (i > 0 && clip.Moments[i].At > time + nearly)
            i--;
        Moment a = clip.Moments[i], b = clip.Moments[Math.Min(i + 1, last)];
        float part = i == last || time < a.At ? 0 : b.Ease.Between(time - a.At, b.At - a.At);
        if (part == 0)
        {
            into.Take(a.Pose, aim, breath);
            return;
        }
        if (!ReferenceEquals(readyMoment, a) || readyAim != aim)
        {
            Stand(from, a, aim);
            Stand(to, b, aim);
            (readyMoment, readyAim) = (a, aim);
        }
        Mix(a.Pose, b.Pose, part, walks: clip.Speed != 0);
        into.Take(between, 0, breath);
    }

    private static void Stand(Stance stance, Moment moment, float aim)
    {
        stance.Take(moment.Pose, aim);
        for (int bone = 0; bone < Bone.Count; bone++)
            stance.Angles[bone] += moment.Rounds;
    }

    /// <summary>Between two poses: hands and feet that both give a place move straight, all other bones turn.</summary>
    private void Mix(Pose a, Pose b, float part, bool walks)
    {
        Pose near = part < 0.5f ? a : b;
        (between.Looks, between.Holds, between.Hands, between.FreeHand) = (near.Looks, near.Holds, near.Hands, near.FreeHand);
        between.Grounded = from.Grounded && to.Grounded;
        between.Apart = a.Apart is null && b.Apart is null ? null : Vector2.Lerp(a.Apart ?? default, b.Apart ?? default, part);
        for (int bone = 0; bone < Bone.Count; bone++)
            between.Angles[bone] = Between(from.Angles[bone], to.Angles[bone], part);
        bool lies = a.HipY is null && b.HipY is null;
        foreach (Limb limb in Limb.All)
        {
            if (limb.IsLeg && (a.Places[limb.Index] ?? b.Places[limb.Index]) is not null)
                lies = false;
            if (a.Places[limb.Index] is { } p && b.Places[limb.Index] is { } q)
            {
                between.Free(limb);
                between.Places[limb.Index] = Between(limb, p, q, part, walks);
            }
            else
                between.Places[limb.Index] = null;
        }
        // A figure that lies or rises stays on the ground in between.
        between.HipX = Between(from.Hip.X, to.Hip.X, part);
        between.HipY = lies && between.Grounded == true ? null : Between(from.Hip.Y, to.Hip.Y, part);
    }

    private LimbPlace Between(Limb limb, LimbPlace p, LimbPlace q, float part, bool walks)
    {
        bool stands = figure.Stands(limb);
        float up = Between(p.Y, q.Y, part);
        // A foot that changes its place on the ground is lifted; in a walk it is carried along instead.
        if (stands && !walks && p.Y < 3 && q.Y < 3 && Math.Abs(p.X - q.X) is > 8 and var far)
            up += Math.Min(14, far / 4) * MathF.Sin(Math.Clamp(part, 0, 1) * MathF.PI);
        bool turns = stands || (p.Turn is not null && q.Turn is not null);
        return new(Between(p.X, q.X, part), up, turns ? Between(p.Turn ?? 0, q.Turn ?? 0, part) : null);
    }

    private static float Between(float a, float b, float part) => a + (b - a) * part;
}
