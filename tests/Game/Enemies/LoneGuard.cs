namespace Velbrand.Tests;

/// <summary>The only guard of a mission. He has a lot of health and stays where he is.</summary>
internal static class LoneGuard
{
    public static EnemyPatrol Put(LevelManager mission, Vector2 place, bool left = true, string template = "Enemy")
    {
        EnemyController director = mission.enemyController;
        Node node = World.Current.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Enemies/" + template)!.Build(new(place, 11.5f), parent: director.levelAssets);
        EnemyPatrol guard = node.Get<EnemyPatrol>()!;
        node.Scale = node.Scale with { X = left ? -1 : 1 };
        guard.id = 90;
        guard.idleByDefault = true;
        guard.CalculateBounds(0);
        guard.propertiesComponent.GetEnemyInfo();
        guard.propertiesComponent.lives = 1000;
        director.enemiesList.Clear();
        director.enemiesList.Add(guard);
        return guard;
    }
}
