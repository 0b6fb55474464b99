using System.Runtime.CompilerServices;

namespace Velbrand.Engine;

// Work that takes its time.
public abstract partial class Component
{
    private List<Routine>? routines;

    /// <summary>Starts a routine of this component: it runs at once up to its first wait. On a hidden object it does not start.</summary>
    /// <param name="steps">The call of an iterator method, such as <c>FillBar(3)</c>.</param>
    public Routine StartRoutine(IEnumerator<Wait> steps, [CallerArgumentExpression(nameof(steps))] string expression = "")
    {
        var routine = new Routine(World, MethodName(expression), steps);
        if (Node.IsShown && !Gone)
        {
            routines ??= [];
            routines.RemoveAll(static r => r.IsDone);
            routines.Add(routine);
            routine.GoOn();
        }
        else
        {
            Log.Write($"{this} is hidden, {routine.Name} does not start");
            routine.Stop();
        }
        return routine;
    }

    public void StopAllRoutines() => EndRoutines();

    /// <summary>Calls a method once after some seconds of game time, whether the object is shown or not.</summary>
    public void Later(float seconds, Action call) => World.Delays.Call(this, call, seconds);

    /// <summary>Drops all delayed calls of a method.</summary>
    public void CancelLater(Action call) => World.Delays.Cancel(this, call);

    public void CancelAllLater() => World.Delays.Cancel(this, null);

    public bool IsLater(Action call) => World.Delays.Awaits(this, call);

    private void EndRoutines()
    {
        if (routines is null || routines.Count == 0)
            return;
        // A routine that ends may start others.
        Routine[] running = [.. routines];
        routines.Clear();
        foreach (Routine routine in running)
            routine.Stop();
    }

    /// <summary>"other.FillBar(3)" is the method FillBar.</summary>
    private static string MethodName(string expression)
    {
        int end = expression.IndexOf('(');
        if (end < 0)
            end = expression.Length;
        int start = expression.LastIndexOf('.', end - 1) + 1;
        return expression[start..end].Trim();
    }
}
