/*
 * Samples the running mission on every sixth frame and writes what changed as text that can be
 * compared between runs. Follow hooks Look to a game's frames; Look picks the hero who is shown,
 * either kind, and passes him and his enemies who are not gone to Write, along with member lists
 * built once by reflection. The last written values, the last offers and the frame count belong to
 * the trace, not to a game, so several games can be followed one after another into the same file.
 * Dispose it at the end, or buffered text may be missing.
 */
using System.Globalization;
using System.Reflection;

namespace Velbrand.Bots;

/// <summary>
/// Writes all public state of the hero and his enemies to a file, and what he is offered, ten times a second: each value when it has changed. The same seed plays
/// the same game, so a refactoring leaves this file the same to the last byte.
/// </summary>
public sealed class Trace(string path) : IDisposable
{
    private const int Frames = 6;

    /// <summary>
    /// Reflection looks up the members once per type; the getters then take the object as an
    /// argument, so one list serves each guard of that type.
    /// </summary>
    private static readonly (string Name, Func<object, object?> Get)[] ofHero = Members(typeof(PlayerControl)), ofGuards = Members(typeof(EnemyPatrol)),
        ofRunner = Members(typeof(QVPlayerControl)), ofGunmen = Members(typeof(QVEnemyPatrol));

    private readonly StreamWriter file = new(path);
    /// <summary>
    /// Keyed by object and member name, so a guard who appears later, or in another game, has his
    /// values written in full the first time.
    /// </summary>
    private readonly Dictionary<(object, string), object?> last = [];
    private int frames;
    private string lastOffers = "";

    public void Follow(PlayedGame game) => game.Framed += () => Look(game);

    private void Look(PlayedGame game)
    {
        // The count goes up even when no mission is loaded. From 0 on, frames 0, 6 and 12 are
        // looked at.
        if (frames++ % Frames != 0 || LevelManager.Instance is not { } mission)
            return;
        if (mission.playerController is { Node.IsShown: true, Animator: not null } hero)
        {
            WriteHero(game, hero, hero.Animator, ofHero);
            WriteOffers(mission);
            foreach (EnemyPatrol guard in mission.enemyController.enemiesList)
                if (!guard.Gone)
                    Write(string.Create(CultureInfo.InvariantCulture, $"guard {guard.id} {guard.Node.Place} {guard.animator?.State}"), guard, ofGuards);
        }
        else if (mission.qvPlayerController is { Node.IsShown: true, Animator: not null } runner)
        {
            WriteHero(game, runner, runner.Animator, ofRunner);
            foreach (QVEnemyPatrol gunman in mission.enemyController.qvEnemiesList)
                if (!gunman.Gone)
                    Write(string.Create(CultureInfo.InvariantCulture, $"{gunman.Node.Name} {gunman.Node.Place} {gunman.Node.Get<Animator>()?.State}"), gunman, ofGunmen);
        }
    }

    private void WriteHero(PlayedGame game, Component hero, Animator figure, (string, Func<object, object?>)[] members)
    {
        // This line is written at each look, changed or not, and gives the time for the indented
        // lines below it.
        file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{game.Now:0.00} {hero.Node.Position} {figure.State}"));
        Write("hero", hero, members);
    }

    /// <summary>The icons that show, and after them the one on the action button.</summary>
    private void WriteOffers(LevelManager mission)
    {
        // Sorting by ordinal makes the text independent of the order in which the world finds the
        // icons; otherwise a mere reordering would count as a change.
        string offers = string.Join("; ", mission.World.FindAll<Clickable>().Where(static icon => icon.Node.IsShown).Select(Name).Order(StringComparer.Ordinal)
            .Append("button " + (mission.singleActionController?.CurrentClickableObject is { } icon ? Name(icon) : "empty")));
        if (offers != lastOffers)
            file.WriteLine("  offers " + offers);
        lastOffers = offers;

        static string Name(Clickable icon) => string.Create(CultureInfo.InvariantCulture, $"{icon.clickType} of {icon.Node.Parent?.Parent?.Name}");
    }

    /// <summary>
    /// Place and state inside who do not cause a line by themselves: nothing is written unless a
    /// listed member changed.
    /// </summary>
    private void Write(string who, object of, (string Name, Func<object, object?> Get)[] members)
    {
        bool isNamed = false;
        foreach ((string name, Func<object, object?> get) in members)
        {
            object? value = get(of);
            // The values are boxed, so Equals compares contents where == would compare references.
            // A member read as 3, 3 and 2 is written twice, as 3 and as 2.
            if (last.TryGetValue((of, name), out object? before) && Equals(before, value))
                continue;
            last[(of, name)] = value;
            if (!isNamed)
                file.Write("  " + who);
            isNamed = true;
            file.Write($" {name}={Convert.ToString(value, CultureInfo.InvariantCulture)}");
        }
        if (isNamed)
            file.WriteLine();
    }

    /// <summary>Fields and properties that are numbers, bools or points.</summary>
    private static (string, Func<object, object?>)[] Members(Type type) =>
    [
        .. type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Where(static field => IsPlain(field.FieldType))
            .Select(static field => (field.Name, (Func<object, object?>)field.GetValue))
            .Concat(type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                .Where(static property => property.CanRead && IsPlain(property.PropertyType))
                .Select(static property => (property.Name, (Func<object, object?>)property.GetValue)))
            .OrderBy(static member => member.Name, StringComparer.Ordinal),
    ];

    /// <summary>
    /// Only types that compare by value and print as short text pass; strings and references to
    /// other objects are left out.
    /// </summary>
    private static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(Vector2);

    public void Dispose() => file.Dispose();
}
