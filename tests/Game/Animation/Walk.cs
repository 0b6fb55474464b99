namespace Velbrand.Tests;

/// <summary>Measures a loop: whether it closes, and whether what bears the figure keeps to the ground.</summary>
internal sealed class Walk(Figure figure, FigureClip clip)
{
    private static readonly int[] hands = [Bone.HandFront, Bone.HandBack],
        all = [Bone.FootFront, Bone.FootBack, Bone.ShinFront, Bone.ShinBack, .. hands];

    private readonly PosePlayer player = new(figure);
    private readonly Stance now = new(figure), next = new(figure);

    /// <summary>How far any joint jumps from the end to the beginning.</summary>
    public float Gap()
    {
        if (!clip.Loops)
            return 0;
        player.Show(clip, clip.Turn - 0.0005f, now);
        player.Show(clip, 0, next);
        return now.Joints.Zip(next.Joints, Vector2.Distance).Max();
    }

    /// <summary>The speed of the foot, knee or hand that bears the figure, compared with the clip's speed over the ground or along the ladder.</summary>
    public float Slip()
    {
        const int steps = 120;
        if (clip.Speed == 0)
            return 0;
        string[] names = clip.Climbs ? ["hold"] : ["hold", "heel", "toe", "knee"];
        var marks = (from bone in clip.Climbs ? hands : all
                     from mark in figure[bone].Marks
                     where names.Contains(mark.Key)
                     select (bone, mark.Key, mark.Value)).ToList();
        float seconds = clip.Turn / steps, sum = 0;
        int count = 0;
        for (int i = 0; i < steps; i++)
        {
            player.Show(clip, i * seconds, now);
            player.Show(clip, (i + 1) % steps * seconds, next);
            // What bears him: the mark on the ground that keeps best to the speed; on a ladder the hand that goes down.
            (float touch, float way) best = (float.MinValue, 0);
            foreach ((int bone, string name, Vector2 point) in marks)
            {
                (Vector2 p, Vector2 q) = (now.Find(bone, point), next.Find(bone, point));
                float way = clip.Climbs ? q.Y - p.Y : p.X - q.X;
                bool isDown = Math.Min(p.Y, q.Y) > (name == "hold" ? -7 : -2.5f);
                float touch = clip.Climbs ? way : isDown ? -Math.Abs(way - clip.Speed * PictureRenderer.UnitsPerWorld * seconds) : float.MinValue;
                if (touch > best.touch)
                    best = (touch, way);
            }
            if (best.touch == float.MinValue)
                continue;
            sum += Math.Abs(best.way / seconds / PictureRenderer.UnitsPerWorld - clip.Speed);
            count++;
        }
        return count == 0 ? 1 : sum / count / Math.Abs(clip.Speed);
    }
}
