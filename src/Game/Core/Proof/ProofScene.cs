/*
 * A touch sets a horizontal goal and the physics step drives the hero toward it, so input and
 * motion meet only in that one field. Created fills it with the hero's own place, so he stands
 * still until the first touch. The other public methods act at once on the crate, door, camera or
 * music and leave the goal alone.
 */
namespace Velbrand;

/// <summary>
/// A room in which every part of the engine is at work at once: for developers, who want to see at a glance that all is well.
/// <c>--scene Proof</c> opens it.
/// </summary>
public sealed class ProofScene : Component
{
    private const float Running = 24;

    private float goal;

    public LevelTable Level { get; set; } = null!;

    public LevelLook Look { get; set; } = null!;

    public Camera Camera { get; set; } = null!;

    public Body Hero { get; set; } = null!;

    public Animator HeroAnimator { get; set; } = null!;

    public Body Crate { get; set; } = null!;

    public Animator Door { get; set; } = null!;

    public SoundSource Music { get; set; } = null!;

    public SoundSource Effects { get; set; } = null!;

    public override void Created()
    {
        LevelScenery.Build(World, Level, Look);
        goal = Hero.Node.Place.X;
    }

    /// <summary>A finger on the room sends him there.</summary>
    public override void EachFrame()
    {
        // With several fingers down, the last one in the list decides.
        foreach (Finger finger in World.Touches.All)
            if (finger.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled) && !World.Interface.Owns(finger.Id))
                goal = Camera.ToWorld(finger.Position).X;
    }

    public override void PhysicsStep()
    {
        float way = goal - Hero.Node.Place.X;
        // Within one step's travel he stops, or he would overshoot and tremble about the goal: at
        // a step of 0.02 s that is 0.48.
        float speed = MathF.Abs(way) < Running * Clock.Step ? 0 : Running * MathF.Sign(way);
        Hero.Velocity = Hero.Velocity with { X = speed };
        // At rest he keeps his last facing, which DropCrate reads to choose the side.
        if (speed != 0)
            Hero.Node.Scale = new(MathF.Sign(speed), 1, 1);
        HeroAnimator.Set("Speed", MathF.Abs(speed));
    }

    public void DropCrate()
    {
        Crate.Node.Place = new(Hero.Node.Place.X + 6 * Hero.Node.Scale.X, 92);
        // Without this a crate dropped again would keep its earlier speed.
        Crate.Velocity = default;
        Play("sfx_door");
    }

    public void MoveDoor()
    {
        Door.Fire(Door.State == "Open" ? "Closed" : "Open");
        Play("sfx_door_close");
    }

    public void SwitchGrey() => Camera.Grey = 1 - Camera.Grey;

    public void SwitchFilm() => Camera.Film = 1 - Camera.Film;

    public void SwitchFisheye() => Camera.Fisheye = 1 - Camera.Fisheye;

    public void SwitchMusic()
    {
        if (Music.IsPlaying)
            Music.Stop();
        else
            Music.Play();
    }

    private void Play(string clip)
    {
        Effects.Clip = World.Clips.Find(clip);
        Effects.Play();
    }
}
