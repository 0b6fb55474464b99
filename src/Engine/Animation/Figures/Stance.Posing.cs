namespace Velbrand.Engine;

// How a pose becomes angles and places.
internal sealed partial class Stance
{
    /// <summary>Feet below this height stand on the ground.</summary>
    private const float Planted = 3;

    /// <summary>Takes a finished pose.</summary>
    /// <param name="aim">Degrees by which an aiming arm is raised.</param>
    /// <param name="breath">Degrees added to the chest.</param>
    public void Take(Pose pose, float aim = 0, float breath = 0)
    {
        pose.Looks.CopyTo(Looks, 0);
        Hold(pose, Bone.HandFront);
        Hold(pose, Bone.HandBack);
        Turn(pose, aim * (pose.Aim ?? 0), breath);

        bool stands = false, low = false;
        foreach (Limb limb in Limb.All)
            if (figure.Stands(limb) && pose.Places[limb.Index] is { } at)
                (stands, low) = (true, low || at.Y < Planted);
        bool rests = !stands && pose.HipY is null;
        Grounded = pose.Grounded ?? (rests || low);
        Hip = new(pose.HipX ?? 0, pose.HipY ?? 0);
        Apart = pose.Apart is { } apart ? new(apart.X, -apart.Y) : default;
        Put();

        if (stands)
            Stand(pose);
        else if (rests || (pose.Grounded == true && Depth() > 0.5f))
            Lift(Depth());
        foreach (Limb limb in Limb.All)
            if (!figure.Stands(limb) && pose.Places[limb.Index] is { } at)
                Grip(limb, at);
        // A thing with a support mark is held with both hands.
        if (!pose.FreeHand && Held[Bone.HandFront] is { } thing && thing.Marks.TryGetValue("support", out Vector2 support))
        {
            Reach(Limb.HandBack, figure[Bone.HandBack].Hold, FindHeld(Bone.HandFront, support));
            Looks[Bone.HandBack] = "grip";
        }
    }

    /// <summary>Blends from another stance: at 0 the figure is still there, at 1 it has arrived. Every bone takes the shorter way.</summary>
    public void ComeFrom(Stance other, float part)
    {
        for (int bone = 0; bone < Bone.Count; bone++)
        {
            float way = other.Angles[bone] - Angles[bone];
            Angles[bone] += (way - MathF.Round(way / 360) * 360) * (1 - part);
        }
        (Hip, Apart) = (Vector2.Lerp(other.Hip, Hip, part), Vector2.Lerp(other.Apart, Apart, part));
        Grounded = other.Grounded && Grounded;
        Put();
        if (Grounded)
            Lift(Depth());
    }

    /// <summary>Turns a bone; what hangs on it keeps its own angle.</summary>
    public void Turn(int bone, float degrees)
    {
        Angles[bone] = degrees;
        Put(bone);
    }

    /// <summary>Turns the whole near arm, straight, about its shoulder.</summary>
    public void StretchArm(float degrees, Sprite? thing)
    {
        Angles[Bone.UpperArmFront] = Angles[Bone.ForeArmFront] = Angles[Bone.HandFront] = degrees;
        (Held[Bone.HandFront], Looks[Bone.HandFront]) = (thing, "grip");
        Put();
    }

    /// <summary>0: upright, 1: lying or upside down, by the angle of the hips.</summary>
    public static float Lying(float hips) => Math.Clamp((Math.Abs(hips - MathF.Round(hips / 360) * 360) - 35) / 40, 0, 1);

    private void Hold(Pose pose, int hand)
    {
        string? named = pose.Holds[hand];
        Held[hand] = string.IsNullOrEmpty(named) ? null : figure.Thing(named);
        if (Held[hand] is null && !string.IsNullOrEmpty(named))
            Looks[hand] = pose.Hands?[hand == Bone.HandFront ? 0 : ^1];
    }

    private void Turn(Pose pose, float aim, float breath)
    {
        for (int bone = 0; bone < Bone.Count; bone++)
        {
            float? posed = pose.Angles[bone];
            Angles[bone] = (posed, bone) switch
            {
                // A hand that is left out follows its arm, a coat hangs.
                (null, Bone.HandFront or Bone.HandBack) => Angles[Bone.Parents[bone]],
                (null, Bone.Coat) => Angles[Bone.Pelvis] * Lying(Angles[Bone.Pelvis]) - 4,
                _ => (posed ?? 0) + (pose.Turn ?? 0) + bone switch
                {
                    Bone.Torso => aim * 0.2f + breath,
                    Bone.Head => aim * 0.5f + breath * 0.4f,
                    Bone.UpperArmFront or Bone.ForeArmFront or Bone.HandFront => aim,
                    _ => 0,
                },
            };
        }
    }

    /// <summary>As tall as the planted feet allow; then every foot is brought to its place.</summary>
    private void Stand(Pose pose)
    {
        float sink = 0;
        foreach (Limb limb in Limb.All)
            if (figure.Stands(limb) && pose.Places[limb.Index] is { Y: < Planted } at)
            {
                (Vector2 upper, Vector2 lower, Vector2 foot) = (figure[limb.Upper].Pivot, figure[limb.Lower].Pivot, figure[limb.End].Pivot);
                float reach = (Vector2.Distance(upper, lower) + Vector2.Distance(lower, foot)) * 0.998f;
                (Vector2 ankle, Vector2 hip) = (Ankle(limb, at), Joints[limb.Upper]);
                float across = Math.Min(Math.Abs(ankle.X - hip.X), reach - 1);
                sink = Math.Max(sink, ankle.Y - MathF.Sqrt(reach * reach - across * across) - hip.Y);
            }
        if (sink > 0)
            Lift(-sink);
        foreach (Limb limb in Limb.All)
            if (figure.Stands(limb) && pose.Places[limb.Index] is { } at)
                Reach(limb, figure[limb.End].Pivot, Ankle(limb, at), at.Turn ?? 0);
    }

    /// <summary>Everything hangs on the hip and goes along.</summary>
    private void Lift(float height)
    {
        Hip = new(Hip.X, Hip.Y + height / figure.Size);
        for (int bone = 0; bone < Bone.Count; bone++)
            Joints[bone].Y -= height;
    }

    private void Grip(Limb limb, LimbPlace at)
    {
        FigurePart hand = figure[limb.End];
        Vector2 target = new Vector2(at.X, -at.Y) * figure.Size;
        if (at.Turn is { } turn)
            Reach(limb, hand.Pivot, target - Turned(hand.Hold - hand.Pivot, Direction(turn)), turn);
        else
            Reach(limb, hand.Hold, target);
    }

    /// <summary>Where the ankle is when the foot stands at a place: it tips about its heel or its toe, never into the ground.</summary>
    private Vector2 Ankle(Limb limb, LimbPlace at)
    {
        FigurePart foot = figure[limb.End];
        float turn = at.Turn ?? 0;
        Vector2 mark = turn > 0 ? foot.Heel : foot.Toe;
        var contact = new Vector2(at.X * figure.Size + mark.X - foot.Pivot.X, -at.Y * figure.Size + mark.Y);
        return contact + Turned(foot.Pivot - mark, Direction(turn));
    }

    /// <summary>Bends a limb so that a point of its lower half comes to the target.</summary>
    /// <param name="turn">The angle of the hand or foot; null: it goes on straight, and the point may lie on it.</param>
    private void Reach(Limb limb, Vector2 end, Vector2 target, float? turn = null)
    {
        (Vector2 upper, Vector2 lower) = (figure[limb.Upper].Pivot, figure[limb.Lower].Pivot);
        float a = Vector2.Distance(upper, lower), b = Vector2.Distance(lower, end);
        Vector2 to = target - Joints[limb.Upper];
        float d = Math.Clamp(to.Length(), Math.Abs(a - b) + 1, a + b - 0.05f);
        float line = FromBelow(to), open = MathF.Acos((a * a + d * d - b * b) / (2 * a * d));
        // Knees point ahead, elbows back; seen from behind both point outwards.
        int side = limb.IsLeg ? -1 : 1;
        if (figure.IsFlat)
            side = MathF.Sin(line - open) > MathF.Sin(line + open) == lower.X > 0 ? 1 : -1;
        Angles[limb.Upper] = float.RadiansToDegrees(line - side * open - FromBelow(lower - upper));
        Angles[limb.Lower] = float.RadiansToDegrees(
            line + side * MathF.Acos((b * b + d * d - a * a) / (2 * b * d)) - FromBelow(end - lower));
        Angles[limb.End] = turn ?? Angles[limb.Lower];
        Put(limb.Upper, limb.End);
    }

    private static float FromBelow(Vector2 v) => MathF.Atan2(v.X, v.Y);

    private static Vector2 Direction(float degrees)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(-degrees));
        return new(cos, sin);
    }

    /// <summary>Puts bones where their angles and those above them bring them.</summary>
    private void Put(int first = 0, int last = Bone.Count - 1)
    {
        for (int bone = first; bone <= last; bone++)
        {
            turns[bone] = Direction(Angles[bone]);
            if (bone == Bone.Pelvis)
                Joints[bone] = figure.Pivots[bone] + new Vector2(Hip.X, -Hip.Y) * figure.Size;
            else
                Joints[bone] = Find(Bone.Parents[bone], figure.Pivots[bone]) + (bone == Bone.Torso ? Apart * figure.Size : default);
        }
    }
}
