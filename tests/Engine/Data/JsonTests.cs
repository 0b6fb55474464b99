/*
 * Checks the ways between JSON text and data: JsonRecord with its forgiving getters, JsonTree with
 * plain dictionaries, and JsonFields, which fills the members of a class such as Slot by their
 * names. Most tests read a literal and compare values or the text written back. The last one makes
 * sure that neither JsonTree nor Invariant follows the culture of the machine.
 */
using System.Globalization;

namespace Velbrand.Engine.Tests;

public sealed class JsonTests
{
    public enum Colour
    {
        Red,
        Green = 5,
    }

    public sealed class Slot
    {
        /// <summary>
        /// Starts at -1, so that a field missing from the text can be told from one that was read
        /// as 0.
        /// </summary>
        public int level = -1;
        public long intel;
        public float weight = 0.1f;
        public Colour colour;
        public Vector3 place;
        public Vector2? corner;
        public Slot?[] slots = [];
        public string? Name { get; set; }
        public int Twice => level * 2;
    }

    [Fact]
    public void Getters_give_nothing_for_what_is_absent_or_of_another_kind()
    {
        var record = JsonRecord.Parse("""{"intel": 5000000000, "name": "x", "slots": [null, {"id": 3}], "real": 2.75}""");

        Assert.Equal(5000000000, record.Long("intel"));
        // 5000000000 is beyond the int limit of 2147483647 and gives 0, not a number cut to its
        // lower bits.
        Assert.Equal(0, record.Int("intel"));
        Assert.Equal(0, record.Int("level"));
        Assert.Equal(0, record.Int("name"));
        Assert.Equal("", record.Text("intel"));
        Assert.False(record.Flag("name"));
        Assert.Equal(2, record.Int("real"));
        Assert.Equal(2.75f, record.Float("real"));
        // The null in the list is skipped, so one record remains.
        Assert.Equal(3, Assert.Single(record.Records("slots")).Int("id"));
        Assert.Empty(record.Texts("name"));
    }

    /// <summary>
    /// Sound text is exactly one object, with nothing but white space around it. An array, a second
    /// object or half of a surrogate pair spoils the whole text.
    /// </summary>
    [Theory]
    [InlineData("{}", true)]
    [InlineData("""  {"a": {"b": []}} """, true)]
    [InlineData("", false)]
    [InlineData("[]", false)]
    [InlineData("""{"a": 1""", false)]
    [InlineData("""{"a": 1} {"b": 2}""", false)]
    [InlineData("""{"a": "\ud800"}""", false)]
    public void Damaged_text_is_an_empty_record_and_is_reported(string text, bool isSound)
    {
        Assert.Equal(isSound, JsonRecord.TryParse(text, out JsonRecord? record));
        if (!isSound)
            Assert.Equal("{}", record.ToString());
    }

    [Fact]
    public void Keys_keep_their_order_and_values_their_exact_form()
    {
        JsonRecord record = new JsonRecord().Put("z", 1).Put("a", 0.1f).PutNull("m").Put("t", "Ünal \"x\"").Put("bad", float.NaN);
        // Putting "z" again replaces its value in place, so the key stays first. NaN, put above,
        // comes out as null because JSON has no such number.
        record.Put("z", long.MaxValue).Put("list", new[] { new JsonRecord().Put("q", true) }).Put("texts", ["a", "b"]);

        Assert.Equal(
            """{"z":9223372036854775807,"a":0.1,"m":null,"t":"Ünal \"x\"","bad":null,"list":[{"q":true}],"texts":["a","b"]}""",
            record.ToString());
    }

    [Fact]
    public void Trees_are_shared_with_their_records()
    {
        var tree = (Dictionary<string, object?>)JsonTree.Read("""{"rows": [{"rank": 7, "score": 1.5}]}""")!;
        // The record wraps the dictionary itself, so the new rank shows up when the tree is
        // written.
        new JsonRecord(tree).Records("rows")[0].Put("rank", 8);

        Assert.Equal("""{"rows":[{"rank":8,"score":1.5}]}""", JsonTree.Write(tree));
    }

    [Fact]
    public void Records_by_field_name_keep_defaults_and_empty_slots()
    {
        Slot slot = JsonFields.Read<Slot>(
            """{"intel": 5000000000, "colour": 5, "place": {"x": 1.5, "y": -2}, "slots": [null, {"level": 4}], "unknown": {}}""");
        // Reads what was just written, so the checks below cover both directions. Colour 5 was
        // given by number, and the z missing from "place" becomes 0.
        Slot again = JsonFields.Read<Slot>(JsonFields.Write(slot));

        Assert.Equal(-1, again.level);
        Assert.Equal(5000000000, again.intel);
        Assert.Equal(0.1f, again.weight);
        Assert.Equal(Colour.Green, again.colour);
        Assert.Equal(new Vector3(1.5f, -2, 0), again.place);
        Assert.Null(again.slots[0]);
        Assert.Equal(4, again.slots[1]!.level);
        // A property without a setter could not be read back, so it is not written.
        Assert.DoesNotContain("Twice", JsonFields.Write(slot));
    }

    [Fact]
    public void A_wrong_field_is_named()
    {
        FormatException fault = Assert.Throws<FormatException>(() => JsonFields.Read<Slot>("""{"slots": [{"level": "high"}]}"""));

        Assert.Contains("$.slots[0].level", fault.Message);
    }

    [Fact]
    public void The_machines_language_changes_nothing()
    {
        CultureInfo culture = CultureInfo.CurrentCulture;
        // Turkish writes a decimal comma and turns "i" into a dotted capital, which would spoil
        // both numbers and keys.
        CultureInfo.CurrentCulture = new CultureInfo("tr-TR");
        try
        {
            Assert.Equal("1.5,2", Invariant.Text(new Vector2(1.5f, 2)));
            Assert.True(Invariant.TryVector("1.5,2", out Vector3 vector));
            Assert.Equal(new Vector3(1.5f, 2, 0), vector);
            Assert.Equal("INTEL", Invariant.Upper("intel"));
            Assert.Equal("2.5", JsonTree.Text(JsonTree.Read("2.5")));
        }
        finally
        {
            // The culture belongs to the thread, which may run other tests afterwards.
            CultureInfo.CurrentCulture = culture;
        }
    }
}
