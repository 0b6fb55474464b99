/*
 * Moves properties of nodes along the tracks of a clip and keeps their earlier values so that they
 * can be restored. Begin pairs each track with a node and notes the value found there, Show writes
 * the values for a given time, BeginTurn readies the same tracks for another pass, and PutBack
 * ends the clip and restores what was noted. They share the first count entries of parts, so Show
 * and BeginTurn do nothing before Begin or after PutBack. The list untouched outlives a clip: it
 * can grow with each Begin until PutBack empties it.
 */
namespace Velbrand.Engine;

/// <summary>
/// Plays clips on the objects below an animator. What a clip has brought to its last key is left alone: code and tweens may take
/// it over. Everything that was changed can be put back.
/// </summary>
internal sealed class ObjectPlayer(Node root, string controller)
{
    /// <summary>A track of the clip that plays, on the object that it moves here.</summary>
    private struct Part
    {
        public ObjectTrack Track;
        public Node? Node;
        /// <summary>
        /// What the property held at Begin, or the value of the track's last key in later turns. At
        /// gets it together with the time; a Sprite track does not use it.
        /// </summary>
        public float Start;
        public bool IsDone;
    }

    /// <summary>How everything was before a clip changed it.</summary>
    private readonly List<(Node Node, ObjectValue What, float Value, Sprite? Sprite)> untouched = [];
    /// <summary>
    /// Targets already reported. The set is kept across clips, so a child that ten clips look for
    /// in vain gives one fault, not ten.
    /// </summary>
    private readonly HashSet<string> missing = [];
    /// <summary>
    /// Grows but does not shrink: after a clip of five tracks, one of two leaves three old entries
    /// behind. Loops must therefore stop at count, not at the length.
    /// </summary>
    private Part[] parts = [];
    private int count;

    public void Begin(ObjectClip clip)
    {
        count = clip.Tracks.Length;
        if (parts.Length < count)
            parts = new Part[count];
        for (int i = 0; i < count; i++)
        {
            ObjectTrack track = clip.Tracks[i];
            Node? node = track.Target == "" ? root : root.Find(track.Target);
            if (node is null && missing.Add(track.Target))
                Faults.Report(controller, clip.Name, $"{root.Path} has no child \"{track.Target}\"");
            parts[i] = new() { Track = track, Node = node, IsDone = node is null };
            if (node is null)
                continue;
            // Start is where the last clip left the property, while Remember keeps the oldest
            // value. If X was 10 and an earlier clip moved it to 30, this clip starts from 30 and
            // PutBack still writes 10.
            parts[i].Start = Read(node, track.Value);
            Remember(node, track.Value, parts[i].Start);
        }
    }

    /// <summary>
    /// The first value noted for a node and property wins until PutBack. A later one would already
    /// be the work of a clip.
    /// </summary>
    private void Remember(Node node, ObjectValue what, float value)
    {
        foreach ((Node Node, ObjectValue What, float, Sprite?) known in untouched)
            if (ReferenceEquals(known.Node, node) && known.What == what)
                return;
        untouched.Add((node, what, value, what == ObjectValue.Sprite ? SpriteOf(node) : null));
    }

    /// <summary>The loop goes on from where its last keys have left everything.</summary>
    public void BeginTurn()
    {
        for (int i = 0; i < count; i++)
        {
            // A reference, because changes to a copy of the struct would not reach the array.
            // Start comes from the last key, not from Read, so what code did to a finished
            // property does not shift the next turn. Each track needs at least one key here.
            ref Part part = ref parts[i];
            part.Start = part.Track.Keys[^1].Value;
            // What only holds from the start is not said again.
            part.IsDone = part.Node is null || part.Track.End == 0;
        }
    }

    public void Show(float time)
    {
        for (int i = 0; i < count; i++)
        {
            ref Part part = ref parts[i];
            if (part.IsDone)
                continue;
            // A handler or a clip that hides may have ended it.
            if (part.Node is not { Gone: false } node)
            {
                part.IsDone = true;
                continue;
            }
            // Decided before writing, so the last value is still written once. With an end of 2, a
            // call at 1.9 writes, one at 2.1 writes and finishes, and one at 2.2 leaves the node
            // alone. Doing this after the write could mark a part of a clip that the write itself
            // began.
            part.IsDone = time >= part.Track.End;
            // Sprites are not blended: the node keeps its picture until a key with a path is
            // reached. A path that gives no sprite clears the picture.
            if (part.Track.Value != ObjectValue.Sprite)
                Write(node, part.Track.Value, part.Track.At(time, part.Start));
            else if (part.Track.Reached(time)?.Sprite is { } path)
                ShowSprite(node, node.World.Resources.Load<Sprite>(path));
        }
    }

    /// <summary>Makes everything as it was before clips changed it.</summary>
    public void PutBack()
    {
        // Ends the clip first, so that the parts are not shown again over the restored values.
        count = 0;
        // Showing a child may begin another clip.
        (Node Node, ObjectValue What, float Value, Sprite? Sprite)[] before = [.. untouched];
        // Emptied before anything is written. A clip that begins during the loop can then note its
        // own values, without changing the list being walked or losing them to a later Clear.
        untouched.Clear();
        foreach ((Node node, ObjectValue what, float value, Sprite? sprite) in before)
            if (node.Gone)
                continue;
            else if (what != ObjectValue.Sprite)
                Write(node, what, value);
            else
                ShowSprite(node, sprite);
    }

    /// <summary>
    /// Must look in the same places and order as ShowSprite, or PutBack would restore a picture
    /// taken from somewhere else.
    /// </summary>
    private static Sprite? SpriteOf(Node node) => node.Widget is Image image ? image.Sprite : node.Get<PictureRenderer>()?.Sprite;

    private static void ShowSprite(Node node, Sprite? sprite)
    {
        if (node.Widget is Image image)
            image.Sprite = sprite;
        else if (node.Get<PictureRenderer>() is { } picture)
            picture.Sprite = sprite;
    }

    private static Colour ColourOf(Node node) => node.Widget?.Colour ?? node.Get<Renderer>()?.Colour ?? Colour.White;

    /// <summary>
    /// Follows the order of ColourOf: the widget before the renderer. A node with neither reads as
    /// white and is left unpainted.
    /// </summary>
    private static void Paint(Node node, Colour colour)
    {
        if (node.Widget is { } widget)
            widget.Colour = colour;
        else if (node.Get<Renderer>() is { } picture)
            picture.Colour = colour;
    }

    /// <summary>
    /// The counterpart of Write: both must choose the same source for a property, such as the area
    /// before the local position, or the canvas group before the colour. Sprite falls to 0, as
    /// Remember keeps its picture separately.
    /// </summary>
    private static float Read(Node node, ObjectValue value) => value switch
    {
        ObjectValue.X => node.Area?.AnchoredPosition.X ?? node.LocalPosition.X,
        ObjectValue.Y => node.Area?.AnchoredPosition.Y ?? node.LocalPosition.Y,
        ObjectValue.Z => node.LocalPosition.Z,
        ObjectValue.TurnX => node.LocalRotation.X,
        ObjectValue.TurnY => node.LocalRotation.Y,
        ObjectValue.Turn => node.LocalRotation.Z,
        ObjectValue.Width => MathF.Abs(node.Scale.X),
        ObjectValue.Height => node.Scale.Y,
        ObjectValue.Red => ColourOf(node).R,
        ObjectValue.Green => ColourOf(node).G,
        ObjectValue.Blue => ColourOf(node).B,
        ObjectValue.Alpha => node.Get<CanvasGroup>()?.Alpha ?? ColourOf(node).A,
        ObjectValue.Shown => node.Active ? 1 : 0,
        _ => 0,
    };

    private static void Write(Node node, ObjectValue what, float value)
    {
        switch (what)
        {
            case ObjectValue.X when node.Area is { } area:
                area.AnchoredPosition = area.AnchoredPosition with { X = value };
                break;
            case ObjectValue.Y when node.Area is { } area:
                area.AnchoredPosition = area.AnchoredPosition with { Y = value };
                break;
            case ObjectValue.X:
                node.LocalPosition = node.LocalPosition with { X = value };
                break;
            case ObjectValue.Y:
                node.LocalPosition = node.LocalPosition with { Y = value };
                break;
            case ObjectValue.Z:
                node.LocalPosition = node.LocalPosition with { Z = value };
                break;
            case ObjectValue.TurnX:
                node.LocalRotation = node.LocalRotation with { X = value };
                break;
            case ObjectValue.TurnY:
                node.LocalRotation = node.LocalRotation with { Y = value };
                break;
            case ObjectValue.Turn:
                node.LocalRotation = node.LocalRotation with { Z = value };
                break;
            // Read gives the width without its sign, so a scale of -2 reads as 2. Writing 0 stores
            // negative zero, and writing 1 after that gives -1, still facing the same way.
            case ObjectValue.Width:
                // The sign is the side to which it looks, also where it is squeezed to nothing.
                node.Scale = node.Scale with { X = MathF.CopySign(value, node.Scale.X) };
                break;
            case ObjectValue.Height:
                node.Scale = node.Scale with { Y = value };
                break;
            case ObjectValue.Alpha when node.Get<CanvasGroup>() is { } group:
                group.Alpha = value;
                break;
            case ObjectValue.Red or ObjectValue.Green or ObjectValue.Blue or ObjectValue.Alpha:
                // Colours are set whole, so the present one is read again for each track. Red and
                // green tracks on one node thus keep each other's channel.
                Paint(node, Painted(ColourOf(node), what, value));
                break;
            case ObjectValue.Shown:
                // Halfway still hides: 0.5 gives false, 0.51 gives true.
                node.Active = value > 0.5f;
                break;
        }
    }

    private static Colour Painted(Colour colour, ObjectValue what, float value) => what switch
    {
        ObjectValue.Red => colour with { R = value },
        ObjectValue.Green => colour with { G = value },
        ObjectValue.Blue => colour with { B = value },
        _ => colour with { A = value },
    };
}
