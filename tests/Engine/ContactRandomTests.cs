/*
 * Lets 60 boxes collide for 2000 steps while their own contact handlers hide, destroy, move and
 * switch boxes. Add makes a box and its listener; the listener checks the call against the open
 * pairs and then lets Disturb change something, so changes fall in the middle of reporting. The
 * first 20 boxes keep their index and only they are checked for matching begins and ends. All
 * choices come from one seeded Random, so adding or reordering a call to it changes the whole run.
 */
using static Velbrand.Engine.Tests.PhysicsStage;

namespace Velbrand.Engine.Tests;

/// <summary>Game code that changes things at random in the middle of its contact calls.</summary>
public sealed class ContactRandomTests : IDisposable
{
    private const int Witnesses = 20; // these are never hidden or destroyed, so they must hear everything

    private static readonly Layer[] layers = [Hero, Ground, Trigger, Room, Enemy, Bullet];

    private readonly PhysicsStage stage = new();
    private readonly Random random = new(7);
    private readonly List<BoxCollider> boxes = [];
    /// <summary>
    /// Contacts that a witness has heard begin but not yet end, as (own, other). Two witnesses that
    /// touch leave two entries, one from each side.
    /// </summary>
    private readonly HashSet<(Collider, Collider)> open = [];
    private int told;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Each_begin_and_end_is_heard_once_whatever_handlers_do()
    {
        while (boxes.Count < 60)
            Add();
        for (int i = 0; i < 2000; i++)
        {
            boxes[random.Next(boxes.Count)].Node.Place = Anywhere();
            stage.Steps(1);
        }
        // Guards against a run that passes because hardly any contact was reported.
        Assert.True(told > 5000, $"only {told}");

        // With every box but the witnesses gone, two steps must bring all ends that are still due;
        // a pair left with a destroyed partner is an end nobody heard.
        boxes[Witnesses..].ForEach(static box => box.Node.Destroy());
        stage.Steps(2);
        Assert.DoesNotContain(open, static pair => pair.Item2.Node.Gone);
    }

    private void Add()
    {
        Node node = Node("", layers[random.Next(layers.Length)], Anywhere());
        BoxCollider box = node.Add<BoxCollider>();
        (box.Size, box.Trigger) = (new(3, 3), random.Next(2) == 0);
        boxes.Add(box);
        if (random.Next(3) > 0)
        {
            Body body = node.Add<Body>();
            (body.GravityScale, body.Swept, body.Velocity, body.Bounce) = (0, random.Next(4) == 0, Anywhere() * 5, 1);
        }
        // Decided once, after the box has joined the list. A box made later to replace a destroyed
        // one finds more than 20 in the list and is no witness.
        bool isWitness = boxes.Count <= Witnesses;
        Listen(node, (phase, contact) =>
        {
            told++;
            if (!node.IsShown)
                throw new FaultOfTest("a hidden object was told");
            if (isWitness && !Fits(phase, (contact.Own, contact.Other)))
                throw new FaultOfTest($"{phase} out of turn");
            Disturb(boxes[random.Next(boxes.Count)], random.Next(Witnesses, boxes.Count));
        });
    }

    /// <summary>
    /// HashSet answers the question itself: Add is false for a second begin, Remove is false for an
    /// end without a begin.
    /// </summary>
    private bool Fits(string phase, (Collider, Collider) pair) => phase switch
    {
        "begin" => open.Add(pair),
        "stay" => open.Contains(pair),
        _ => open.Remove(pair),
    };

    /// <summary>
    /// Half of the twelve outcomes change nothing. Hiding and destroying use only the mortal index,
    /// because a hidden witness would miss its ends and leave pairs open; the other changes may hit
    /// any box, even the one being told.
    /// </summary>
    private void Disturb(BoxCollider any, int mortal)
    {
        switch (random.Next(12))
        {
            case 0: boxes[mortal].Node.Active ^= true; break;
            // The removal only shifts boxes behind this index, so the witnesses stay in front, and
            // Add brings the count back to 60.
            case 1: boxes[mortal].Node.Destroy(); boxes.RemoveAt(mortal); Add(); break;
            case 2: any.Node.Layer = layers[random.Next(layers.Length)]; break;
            case 3: any.Node.Place = Anywhere(); break;
            case 4: any.Trigger ^= true; break;
            case 5: any.On ^= true; break;
        }
    }

    private Vector2 Anywhere() => new(random.Next(-15, 15), random.Next(-15, 15));
}
