/*
 * Compares the bool and enum fields of a guard before a deed, his death and a retry with the same
 * fields afterwards. The snapshot and the first reading come from the same moment; the deed, his
 * death, the hero's death and the retry must follow in that order. Do turns a row's words into a
 * call on the guard, and StateOf reads his fields by reflection.
 */
using System.Reflection;

namespace Velbrand.Tests;

/// <summary>Whatever a guard was about when he died: after a retry he is the one who stood there at the checkpoint.</summary>
public sealed class RevivedGuardTests : IDisposable
{
    /// <summary>Written anew by the next fall, or about the camera.</summary>
    private static readonly string[] differ = ["isEnemyRevived", "isVisible"];

    private readonly FieldStage stage = new(400);

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("Enemy", "aims")]
    [InlineData("Enemy", "is stunned")]
    [InlineData("Enemy", "sleeps")]
    [InlineData("Enemy", "lies")]
    [InlineData("Enemy", "staggers")]
    [InlineData("Enemy", "searches")]
    [InlineData("Enemy", "is lured")]
    [InlineData("OslanSkin1", "is stunned")]
    [InlineData("dogs", "aims")]
    [InlineData("dogs", "is lured")]
    public void He_is_the_same_after_a_retry(string template, string deed)
    {
        EnemyPatrol guard = stage.Guard(-62, left: true, template);
        // The camera does not come along into the field.
        Flag("canDistanceCheckActive").SetValue(stage.Mission.enemyController, false);
        guard.On = true;
        stage.Wait(2);
        // No time passes between the snapshot and the reading, so both describe the same guard.
        stage.Mission.TakeSnapshot();
        Dictionary<string, object?> before = StateOf(guard);

        Do(guard, deed);
        stage.Wait(0.3f);
        guard.Die(DeathClip.Gun);
        stage.Wait(3);
        stage.Hero.isDead = true;
        stage.Retry();
        stage.Wait(0.5f);

        Dictionary<string, object?> after = StateOf(guard);
        // Both readings have the same keys. A field that was False and came back True is reported
        // as "name is True".
        Assert.Empty(before.Where(state => !Equals(state.Value, after[state.Key])).Select(state => $"{state.Key} is {after[state.Key]}"));
    }

    /// <summary>
    /// The name is looked up at run time: after a renaming this gives null, and the test fails
    /// without a compiler error.
    /// </summary>
    private static FieldInfo Flag(string name) => typeof(EnemyController).GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>
    /// DeclaredOnly leaves out inherited fields, so names are unique as keys. Numbers, vectors and
    /// references are not compared.
    /// </summary>
    private static Dictionary<string, object?> StateOf(EnemyPatrol guard) => typeof(EnemyPatrol)
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Where(static field => (field.FieldType == typeof(bool) || field.FieldType.IsEnum) && !differ.Contains(field.Name))
        .ToDictionary(static field => field.Name, field => field.GetValue(guard));

    /// <summary>
    /// Words without a case do nothing, so a new row needs its case here.
    /// </summary>
    private static void Do(EnemyPatrol guard, string deed)
    {
        switch (deed)
        {
            case "aims":
                guard.Shoot();
                break;
            case "staggers":
                guard.SetBulletImpactEffect();
                break;
            case "lies":
                guard.FallDown(1, 0);
                break;
            case "sleeps":
                guard.InjectedByPoisonDart();
                break;
            case "is stunned":
                guard.SetStunnedProperties(true);
                break;
            case "searches":
                guard.AlertPlayer();
                break;
            case "is lured":
                guard.MoveTowardsCufflinkMine(guard.Node.Position + new Vector3(10, 0, 0));
                break;
        }
    }
}
