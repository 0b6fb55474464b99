namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    /// <summary>A dog has pinned the hero down: the player taps as fast as possible.</summary>
    private void ThrowOff()
    {
        const float finger = 0.05f;
        Vector2 place = game.World.Screen.Size * new Vector2(0.7f, 0.6f);
        while (Hero is { InDogAttack: true, isDead: false })
        {
            hand.Down(place);
            game.Wait(finger);
            hand.Up();
            game.Wait(finger);
        }
    }
}
