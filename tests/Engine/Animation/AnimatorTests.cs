/*
 * Runs short scripts against an Animator and compares what was written down with the expected
 * line. Controllers_keep_their_rules reads the controller, splits a script at its spaces and hands
 * each word to Play, which sets something on the animator, lets frames pass or writes an answer.
 * The animator's events call the methods of the Hearer on the same node. Both write to the
 * Hearer's one list, so the order of events and answers is checked too.
 */
namespace Velbrand.Engine.Tests;

/// <summary>
/// The rules of controllers, written as scripts. "Kick" fires a trigger and "!Kick" takes it back, "Speed=1" sets a float, "+Sneak" and
/// "-Sneak" a bool; "0.1" is a frame of 0.1 s, "0.1*3" are three, "x6" sets the animator's speed, "off" "on" "hide" "show"
/// do what they say. "?" writes down what plays and the time in it, "Kick?" whether a trigger waits; events write themselves down,
/// and after "watch" the states that are left.
/// </summary>
public sealed class AnimatorTests
{
    /// <summary>
    /// A state with "by" chooses a clip by the value of a float, and choices can be nested:
    /// "Crouch-0-1" in a result is Crouch at Speed 0 and Depth 1. Only Speed is live, so a change
    /// of Depth has to wait until the state is entered again. The event names must match methods of
    /// Hearer, apart from those that are meant to find nobody.
    /// </summary>
    private const string Controller = """
        {
          "home": "Idle", "bools": { "Sneak": "Crouch" }, "live": ["Speed"],
          "states": {
            "Idle": { "by": "Speed", "0": { "length": 1, "loop": true }, "1": { "length": 0.5, "loop": true } },
            "Crouch": { "by": "Speed", "0": { "by": "Depth", "0": { "length": 1, "loop": true }, "1": { "length": 0.5, "loop": true } },
                        "1": { "length": 0.5, "loop": true } },
            "Kick": { "by": "Height", "then": "Idle",
                      "0": { "keys": [{ "at": 0.1, "event": "Low" }, { "at": 0.3, "event": "Done" }] },
                      "2": { "keys": [{ "at": 0.1, "event": "High" }, { "at": 0.3, "event": "Done" }] } },
            "Aim": { "length": 0.4, "held": true },
            "Drop": { "length": 0.15, "then": "Rise" },
            "Rise": { "length": 1, "then": "Idle" },
            "Tick": { "length": 0.5, "loop": true, "end": "C", "keys": [{ "event": "A" }, { "at": 0.2, "event": "B" }] },
            "Switch": { "length": 0.4, "keys": [{ "at": 0.1, "event": "SwitchOff" }, { "at": 0.2, "event": "Late" }] },
            "Chain": { "length": 0.3, "keys": [{ "at": 0.1, "event": "PlayKick Never" }] },
            "Logo": { "length": 0.1, "end": "PlayLogo" },
            "Typed": { "length": 0.3, "keys": [{ "at": 0.1, "event": "Other.Low Nobody.Low NoMethod Hearer.High" }] }
          }
        }
        """;

    /// <summary>
    /// The times follow from the lengths. "Tick x6 0.1*4" plays 2.4 s of a loop of 0.5 s: four
    /// whole turns with A B C, then A and B, and it stands at 0.4. "Drop 0.1*2" spends 0.15 s in
    /// Drop and leaves 0.05 s for Rise.
    /// </summary>
    [Theory]
    [InlineData("a float written after the trigger chooses the clip; nothing happens before the step", "Kick Height=2 ? 0.02 ?", "Idle-0@0 Kick-2@0.02")]
    [InlineData("of several triggers the last one wins, the older ones are gone", "Speed=1 0.1 Idle Kick 0.1*4 ?", "Low Done Idle-1@0.1")]
    [InlineData("… unless it is taken back in time", "Kick Tick !Tick Kick? Tick? 0.02 Kick? ?", "waits gone gone Kick-0@0.02")]
    [InlineData("whatever ends a state, that is told", "watch Kick 0.1*4 Tick 0.02", "left:Idle Low Done left:Kick left:Idle A")]
    [InlineData("a trigger restarts its own state with the new float", "Kick 0.1*2 Kick Height=2 0.02 ?", "Low Kick-2@0.02")]
    [InlineData("a held state goes on when its trigger comes in every frame", "Aim 0.1 Aim 0.1 Aim 0.1 Aim 0.1 Aim 0.1 ?", "Aim@0.4")]
    [InlineData("every event of a loop comes once a turn and in order", "Tick 0.1*11 ?", "A B C A B C A Tick@0.1")]
    [InlineData("… also when a frame is longer than the loop", "Tick x6 0.1*4 ?", "A B C A B C A B C A B C A B Tick@0.4")]
    [InlineData("who switches off in an event stays at its time; later events wait", "Switch x3 0.1 ? 0.1*9 ? x1 on 0.05 ? 0.05 ?",
        "SwitchOff Switch@0.1 Switch@0.1 Switch@0.15 Late Switch@0.2")]
    [InlineData("who plays another state in an event hears no more of the old one", "Chain x3 0.1 ?", "PlayKick Kick-0@0")]
    [InlineData("a state can play itself anew from its own end", "Logo 0.1*3 ?", "PlayLogo PlayLogo PlayLogo Logo@0")]
    [InlineData("triggers fired while hidden are lost, and it begins anew", "Kick 0.02 hide Tick 0.1 show ? 0.02 ?", "Idle-0@0 Idle-0@0.02")]
    [InlineData("hidden and shown in one call it begins anew too, switched off or not", "Kick 0.02 Tick off hide show on 0.02 ?", "Idle-0@0.02")]
    [InlineData("triggers fired while switched off act afterwards", "Kick 0.02 off Rise 0.1*5 ? on 0.02 ?", "Kick-0@0.02 Rise@0.02")]
    [InlineData("without a trigger the clip goes on where it stood", "Kick 0.02 off 0.1*5 on 0.02 ?", "Kick-0@0.04")]
    [InlineData("while a bool is on its state is home; a trigger of its name means on", "Sneak 0.02 ? Kick 0.1*4 ? -Sneak 0.02 ?",
        "Crouch-0-0@0.02 Low Done Crouch-0-0@0.1 Idle-0@0.02")]
    [InlineData("live floats act at once, the others only when the state is entered", "Depth=1 +Sneak 0.02 Depth=0 0.02 ? Speed=1 0.02 ? Speed=0 0.02 ?",
        "Crouch-0-1@0.04 Crouch-1@0.02 Crouch-0-1@0.02")]
    [InlineData("a clip hands the rest of a long frame to the state that follows", "Drop 0.1*2 ?", "Rise@0.05")]
    [InlineData("only the type that an event names is called, and nobody for unknown names", "Typed 0.1", "High")]
    [InlineData("unknown names do no harm", "Nobody +Nothing Never=3 0.02 ?", "Idle-0@0.02")]
    [InlineData("time that stands still holds everything", "Kick stop 0.1*3 ? go 0.1 ?", "Idle-0@0 Low Kick-0@0.1")]
    public void Controllers_keep_their_rules(string rule, string script, string expected)
    {
        using var stage = new Stage();
        Node node = new("animated");
        Animator animator = node.Add<Animator>();
        animator.Controller = new ControllerReader("test", new()).Read("test", Controller);
        List<string> log = node.Add<Hearer>().Log;
        foreach (string word in script.Split(' '))
            Play(word, animator, stage, log);
        // Assert.True instead of Equal, so that a failure shows the rule in words and the whole
        // log.
        Assert.True(expected == string.Join(' ', log), $"{rule}: {string.Join(' ', log)}");
    }

    private static void Play(string word, Animator animator, Stage stage, List<string> log)
    {
        // The order of the cases counts: "?" alone must come before the case for words that end in
        // it, and the fixed words before the default, which would fire them as triggers. Any other
        // word that begins with a small x is read as a speed.
        switch (word)
        {
            case "?":
                // Spaces in a clip's name become hyphens because the log is joined with spaces.
                // Rounding removes what adding up frames leaves: eleven frames of 0.1 s in a loop
                // of 0.5 s must read 0.1.
                log.Add(FormattableString.Invariant($"{animator.Clip.Name.Replace(' ', '-')}@{MathF.Round(animator.Time, 3)}"));
                break;
            case "watch":
                animator.LeftState += state => log.Add($"left:{state}");
                break;
            case "on" or "off":
                // This stops the animator alone: its state, time and waiting triggers survive.
                // Hiding the node, below, loses them.
                animator.On = word == "on";
                break;
            case "show" or "hide":
                animator.Node.Active = word == "show";
                break;
            case "stop" or "go":
                // At scale 0 frames still run, but no time passes in them, so a fired trigger goes
                // on waiting.
                stage.World.Time.Scale = word == "go" ? 1 : 0;
                break;
            case ['!', ..]:
                animator.Reset(word[1..]);
                break;
            case ['x', ..]:
                animator.Speed = Invariant.Float(word[1..]);
                break;
            case ['+' or '-', ..]:
                animator.Set(word[1..], word[0] == '+');
                break;
            case [.., '?']:
                log.Add(animator.IsPending(word[..^1]) ? "waits" : "gone");
                break;
            case [>= '0' and <= '9', ..]:
                string[] frames = word.Split('*');
                // "0.1*3" is three steps of 0.1 s, which is not the same as one of 0.3 s: triggers
                // and events are handled step by step.
                stage.Frames(frames.Length > 1 ? Invariant.Int(frames[1]) : 1, Invariant.Float(frames[0]));
                break;
            default:
                // "Height=2" splits into two pieces and sets a float; a word without "=" stays in
                // one piece and is fired.
                if (word.Split('=') is [var name, var value])
                    animator.Set(name, Invariant.Float(value));
                else
                    animator.Fire(word);
                break;
        }
    }

    /// <summary>
    /// Its methods are reached by name from the events in Controller, so renaming one silences its
    /// event. "Other.Low" names another type and must not reach Low here, while "Hearer.High" does
    /// reach High.
    /// </summary>
    private sealed class Hearer : Component
    {
        public List<string> Log { get; } = [];

        public void A() => Log.Add("A");

        public void B() => Log.Add("B");

        public void C() => Log.Add("C");

        public void Low() => Log.Add("Low");

        public void High() => Log.Add("High");

        public void Done() => Log.Add("Done");

        public void Late() => Log.Add("Late");

        /// <summary>
        /// Stands behind PlayKick in the same event of Chain. As PlayKick starts another state,
        /// this word must not appear in the log.
        /// </summary>
        public void Never() => Log.Add("Never");

        public void SwitchOff()
        {
            Log.Add("SwitchOff");
            // With speed 3 a frame of 0.1 s covers 0.3 s and would pass both 0.1 and 0.2. Switched
            // off in between, the state stays at 0.1, and Late comes only once it has been
            // switched on and reaches 0.2.
            Node.Get<Animator>()!.On = false;
        }

        public void PlayKick()
        {
            Log.Add("PlayKick");
            // Called while the animator is still telling the events of Chain. The rest of that
            // frame is not given to Kick, which stands at 0 afterwards.
            Node.Get<Animator>()!.Play("Kick");
        }

        public void PlayLogo()
        {
            Log.Add("PlayLogo");
            // Logo lasts 0.1 s and calls this at its end, so three frames of 0.1 s give three
            // calls, each starting it again at 0.
            Node.Get<Animator>()!.Play("Logo");
        }
    }
}
