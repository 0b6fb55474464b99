namespace Velbrand;

/// <summary>The arc that shows where a lesson wants the hero to jump. While it binds him, he only starts along it.</summary>
internal sealed class JumpArc(PlayerControl hero)
{
    private const string Curve = "Prefabs/Ingame_Prefabs/CurveObject";

    /// <summary>So many aims are refused. There may be places from which the arc cannot be followed, and nobody is to be stuck there.</summary>
    private const int MostMisses = 3;

    private Node? curve;
    private int misses;
    private bool isDrawn;

    /// <summary>The hero stays where he is: also while a hand shows how to leap, or he would walk into the hole before anybody has seen it.</summary>
    public bool Binds => isDrawn || DialogueController.instance is { ShowsLeap: true };

    private static LevelManager? Mission => LevelManager.Instance;

    /// <param name="mayLeadFarther">Only the way across counts, not where exactly the hero lands behind it.</param>
    public void Draw(Vector3 end, float height, int segments, bool inFight, bool mayLeadFarther = false)
    {
        Remove();
        if (end.X == hero.Node.Place.X || hero.World.Resources.Load<Template>(Curve)?.Build() is not { } drawn)
            return;
        curve = drawn;
        isDrawn = true;
        misses = 0;
        Vector2 middle = drawn.GetOrAdd<CurveRenderer>().DrawCurve(hero.Node.Position + new Vector3(0, 3, 1), end, height, segments, inFight);
        if (Mission?.JoyStickController is { } stick)
        {
            // From now on nobody hears when a finger leaves the stick: the hero would walk on, and could not aim.
            hero.ResetPlayerDirection();
            stick.TouchEnded();
        }
        if (hero.trajectory is { } aim)
            (aim.tutorialPosition, aim.tutorialMiddle, aim.mayLeadFarther) = (end, middle, mayLeadFarther);
    }

    /// <summary>The player has aimed elsewhere. After a few times the hero goes where the player wants.</summary>
    public void Miss()
    {
        if (++misses < MostMisses)
            return;
        // In the first fight the text goes on speaking of the arc.
        if (Lessons.IsFirstLeap)
            SetFree();
        else
            Remove();
    }

    public void Remove()
    {
        DialogueController.instance?.EndJumpHint();
        if (curve is null)
            return;
        curve.Destroy();
        curve = null;
        SetFree();
    }

    private void SetFree()
    {
        isDrawn = false;
        hero.trajectory?.tutorialPosition = null;
        Mission?.mainDriver?.trajectoryTutorialCheck?.Node.Active = false;
    }
}
