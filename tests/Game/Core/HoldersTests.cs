/*
 * Checks that Holders counts who holds a thing, not how often it was taken, and that a wrong
 * return is reported through the world's Faulted event instead of being thrown at the caller.
 */
namespace Velbrand.Tests;

/// <summary>Several need the same thing at once, and none of them knows of the others.</summary>
public sealed class HoldersTests
{
    [Fact]
    public void It_is_free_when_the_last_has_given_it_back_and_a_wrong_return_changes_nothing()
    {
        using var world = new World();
        List<Exception> faults = [];
        world.Faulted += faults.Add;
        var holders = new Holders("the key");
        holders.Take("the guard");
        holders.Take("the menu");
        // Taking twice counts once: the menu's first return is enough, and its second is already a
        // fault.
        holders.Take("the menu");

        holders.Give("the menu");
        holders.Give("the menu");
        holders.Give("the talk");
        Assert.False(holders.AreNone);
        Assert.Equal(["the key given back by the menu, but held by the guard", "the key given back by the talk, but held by the guard"],
            faults.Select(static fault => Assert.IsType<WrongReturnException>(fault).Message));

        holders.Give("the guard");
        Assert.True(holders.AreNone);
        Assert.Equal(2, faults.Count);
    }
}
