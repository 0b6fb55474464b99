namespace Velbrand.Tests;

public sealed class LessonTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>Whoever writes a new dialogue between the others moves all that follow, and the lessons ask for them by number.</summary>
    [Fact]
    public void Each_step_of_a_lesson_is_in_the_script_and_lets_him_begin_before_it_ends()
    {
        var missing = Lessons.steps
            .Where(static step => DialogueScript.Of($"L{step.Key.Chapter}").ElementAtOrDefault(step.Key.Dialogue) is not { } lines
                || lines.Length <= step.Value.AfterLine)
            .Select(static step => step.Key);
        Assert.Empty(missing);
    }
}
