/*
 * Moves, releases and draws the particles, which lie packed in the first places of one array that
 * grows when it is full. Each frame EachFrame ages and moves the living through Fly, drops the
 * dead, and lets Emit release new ones. Places and velocities are in the world or in the object's
 * own space, depending on InWorld, and Bounds, Release, Fly and Draw must all treat them alike.
 * Draw derives size and colour from the part of its life that a particle has behind it.
 */
namespace Velbrand.Engine;

// The particles themselves.
public sealed partial class Particles
{
    private struct Particle
    {
        public Vector2 Place, Velocity;
        public float Age, Life, Size, Angle, Spin;
    }

    private Particle[] particles = new Particle[16];
    private int count;
    private bool isEmitting, isPaused;
    /// <summary>
    /// Seconds into the round, and particles due but not yet released; the fraction is carried
    /// over, so a Rate of 10 at 0.05 seconds a frame releases one every second frame.
    /// </summary>
    private float age, owed;

    public override Box Bounds
    {
        get
        {
            // What has yet to come counts as seen where it will begin.
            Vector2 min = -Area / 2, max = Area / 2;
            if (InWorld)
                (min, max) = (Node.Place + min, Node.Place + max);
            for (int i = 0; i < count; i++)
                (min, max) = (Vector2.Min(min, particles[i].Place), Vector2.Max(max, particles[i].Place));
            // The greatest height on all sides, not half of it: a turned square reaches 0.71 of
            // its size from its centre.
            Box bounds = new Box(min, max).Grown(Size.Y * MathF.Max(1, Growth));
            return InWorld ? bounds : bounds.Through(Node.Matrix);
        }
    }

    public override void Enabled()
    {
        // This also ends a pause; otherwise Play would merely go on instead of starting a round.
        Clear();
        if (!Waits)
            Play();
    }

    public override void EachFrame()
    {
        if (isPaused || World.Time.Delta <= 0)
            return;
        bool wasPlaying = IsPlaying;
        float seconds = World.Time.Delta;
        // Backwards, because the last particle fills the gap of a dead one: it has already flown
        // this frame and is not moved twice.
        for (int i = count - 1; i >= 0; i--)
            if (!Fly(ref particles[i], seconds))
                particles[i] = particles[--count];
        if (isEmitting)
            Emit(seconds);
        // Only when the last particle runs out here; after Clear nothing was playing, and the
        // object stays.
        if (wasPlaying && !IsPlaying && HidesObject)
            Node.Active = false;
    }

    private void Emit(float seconds)
    {
        age += seconds;
        owed += Rate * seconds;
        for (; owed >= 1; owed--)
            Release();
        if (age < Duration)
            return;
        // The excess time counts towards the next round, whose burst is released in the next
        // frame.
        if (Loop)
            (age, owed) = (age - Duration, owed + Burst);
        else
            isEmitting = false;
    }

    private void Release()
    {
        if (count == particles.Length)
            Array.Resize(ref particles, count * 2);
        float angle = Between(Direction) * MathF.PI / 180;
        Vector2 way = new(MathF.Cos(angle), MathF.Sin(angle)), place = new(Between(new(-Area.X, Area.X)) / 2, Between(new(-Area.Y, Area.Y)) / 2);
        if (InWorld)
        {
            Vector2 origin = Node.Place;
            place = Node.ToWorld(place);
            // Taking off the origin leaves a pure direction, turned and mirrored with the object;
            // normalising keeps its scale out of the speed.
            way = Vector2.Normalize(Node.ToWorld(way) - origin);
            if (!float.IsFinite(way.X))
                return; // scaled to nothing
        }
        // Life is at least 0.01 because Draw divides by it. Without any spin particles start
        // upright, else at a random angle.
        particles[count++] = new()
        {
            Place = place, Velocity = way * Between(Speed), Life = MathF.Max(0.01f, Between(Life)), Size = Between(Size),
            Angle = Spin == default ? 0 : Between(new(0, MathF.Tau)), Spin = Between(Spin) * MathF.PI / 180,
        };
    }

    /// <summary>Answers whether it still lives.</summary>
    private bool Fly(ref Particle particle, float seconds)
    {
        particle.Age += seconds;
        // Held at 0, as a long frame with strong drag would otherwise turn the flight round: drag
        // 3 over 0.5 seconds gives -0.5.
        particle.Velocity *= MathF.Max(0, 1 - Drag * seconds);
        particle.Velocity.Y -= Gravity * seconds;
        particle.Place += particle.Velocity * seconds;
        particle.Angle += particle.Spin * seconds;
        // An object at height 5 with Floor 2 has its floor at 3. Gravity pulls again in later
        // frames, and this puts the particle back each time.
        if (Floor > 0 && (InWorld ? Node.Place.Y : 0) - Floor is var floor && particle.Place.Y < floor)
            (particle.Place.Y, particle.Velocity, particle.Spin) = (floor, default, 0);
        return particle.Age < particle.Life;
    }

    private float Between(Vector2 range) => range.X + (range.Y - range.X) * World.Random.NextSingle();

    protected internal override void Draw(QuadBatch quads)
    {
        Colour start = Tint, end = new(EndColour.R * start.R, EndColour.G * start.G, EndColour.B * start.B, EndColour.A * start.A);
        Matrix3x2 place = InWorld ? Matrix3x2.Identity : Node.Matrix;
        for (int i = 0; i < count; i++)
        {
            ref readonly Particle particle = ref particles[i];
            float part = particle.Age / particle.Life, size = particle.Size * float.Lerp(1, Growth, part);
            var own = Matrix3x2.CreateRotation(particle.Angle);
            (own.M31, own.M32) = (particle.Place.X, particle.Place.Y);
            own *= place;
            var ink = new Ink(Colour.Mix(start, end, part), Material.Grey);
            // Scaled by height alone, so the width keeps its proportion; the minus turns the
            // picture over, whose y runs downwards.
            if (Sprite is { Page: not null } sprite)
                quads.Add(sprite, Matrix3x2.CreateScale(size / sprite.Size.Y, -size / sprite.Size.Y) * own, ink);
            else
            {
                Vector2 x = new Vector2(own.M11, own.M12) * size / 2, y = new Vector2(own.M21, own.M22) * size / 2, centre = new(own.M31, own.M32);
                quads.Add(centre - x - y, centre + x - y, centre + x + y, centre - x + y, ink);
            }
        }
    }
}
