using System.Reflection;

namespace Velbrand.Tests;

/// <summary>The state of everything in a level at one moment: what is shown, where, and the values of its parts.</summary>
internal sealed class LevelState
{
    private readonly Dictionary<string, string> values = [];
    private readonly HashSet<string> restless = [];

    public LevelState(Node level) => Note(level, level.Name);

    /// <summary>Things that have just changed on their own are ignored from now on.</summary>
    public void Overlook(LevelState before, LevelState after) =>
        restless.UnionWith(after.values.Where(now => before.values.GetValueOrDefault(now.Key) != now.Value).Select(static now => now.Key));

    public string[] ChangesUntil(LevelState later) =>
        [.. values.Where(then => !restless.Contains(then.Key) && later.values.TryGetValue(then.Key, out string? now) && now != then.Value)
            .Select(then => $"{then.Key}: {then.Value} -> {later.values[then.Key]}")];

    /// <summary>Icons and animations come and go. Children of hidden objects do not matter.</summary>
    private void Note(Node node, string path)
    {
        values[path] = node.Active ? $"shown at {Round(node.Position)} turned {Round(node.Rotation / 10)}" : "hidden";
        if (!node.Active)
            return;
        // Which beam is dark is a matter of chance.
        if (node.Get<OnOffLaseTrap>() is not null)
            return;
        foreach ((int i, Component part) in node.GetAll<Component>().Where(static part => part is not Animator).Index())
        {
            string name = $"{path} {part.GetType().Name}{i}";
            values[name] = part.On ? "on" : "off";
            foreach (FieldInfo field in part.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                if (field.FieldType.IsPrimitive || field.FieldType.IsEnum)
                    values[$"{name}.{field.Name}"] = field.GetValue(part) is float number ? $"{number:F1}" : $"{field.GetValue(part)}";
            }
            if (part is Collider collider)
                values[name + ".Trigger"] = $"{collider.Trigger}";
        }
        foreach ((int i, Node child) in node.Children.Index())
        {
            if (child.Name != "newTriggerIcon")
                Note(child, $"{path}/{child.Name}{i}");
        }
    }

    private static string Round(Vector3 place) => $"{(int)place.X} {(int)place.Y} {(int)place.Z}";
}
