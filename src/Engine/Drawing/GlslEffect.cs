using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>A value that a shader reads: 1 to 4 floats.</summary>
internal readonly record struct Uniform(string Name, int Floats);

/// <summary>
/// Makes an <see cref="Effect"/> from GLSL source while the game runs. The framework's own compiler works on one system only;
/// the form that it writes for OpenGL is a small container around the GLSL text, and that container is what is written here.
/// </summary>
/// <remarks>
/// Shaders are GLSL 1.20 without a #version line, which every desktop driver accepts. Ready to use in a pixel shader:
/// <c>Picture</c> (sampler), <c>place</c> (texture coordinates), <c>colour</c>, <c>look</c> and each uniform by name.
/// </remarks>
internal static class GlslEffect
{
    private const int FormatVersion = 11;
    private const byte OpenGlProfile = 0;

    private const string Precision = "#ifdef GL_ES\nprecision highp float;\n#endif\n";

    /// <summary>Names and meanings of what <see cref="QuadBatch.Corner"/> holds.</summary>
    private static readonly (string Name, VertexElementUsage Usage, byte Index)[] attributes =
    [
        ("aPosition", VertexElementUsage.Position, 0), ("aColour", VertexElementUsage.Color, 0),
        ("aPlace", VertexElementUsage.TextureCoordinate, 0), ("aLook", VertexElementUsage.TextureCoordinate, 1),
    ];

    private const string VertexSource = Precision + """
        uniform vec4 vs_uniforms_vec4[4];
        uniform vec4 posFixup;
        attribute vec4 aPosition;
        attribute vec4 aColour;
        attribute vec4 aPlace;
        attribute vec4 aLook;
        varying vec4 colour;
        varying vec2 place;
        varying float look;
        void main()
        {
            vec4 position = vec4(aPosition.xy, aLook.x, 1.0);
            gl_Position = vec4(dot(position, vs_uniforms_vec4[0]), dot(position, vs_uniforms_vec4[1]),
                               dot(position, vs_uniforms_vec4[2]), dot(position, vs_uniforms_vec4[3]));
            colour = aColour;
            place = aPlace.xy * 0.5 + 0.5;
            look = aLook.y;
            gl_Position.y = gl_Position.y * posFixup.y;
            gl_Position.xy += posFixup.zw * gl_Position.ww;
            gl_Position.z = gl_Position.z * 2.0 - gl_Position.w;
        }
        """;

    /// <param name="pixelMain">GLSL that declares <c>void main()</c> and writes <c>gl_FragColor</c>.</param>
    /// <param name="uniforms">Values that the pixel shader reads; set them through <see cref="Effect.Parameters"/>.</param>
    public static Effect Create(GraphicsDevice device, string name, string pixelMain, params ReadOnlySpan<Uniform> uniforms)
    {
        var pixel = new StringBuilder(Precision);
        // One array of vectors, because that is the only kind of value that the framework hands over.
        if (uniforms.Length > 0)
            pixel.Append(CultureInfo.InvariantCulture, $"uniform vec4 ps_uniforms_vec4[{uniforms.Length}];\n");
        for (int i = 0; i < uniforms.Length; i++)
            pixel.Append(CultureInfo.InvariantCulture, $"#define {uniforms[i].Name} ps_uniforms_vec4[{i}].{"xyzw"[..uniforms[i].Floats]}\n");
        pixel.Append("uniform sampler2D Picture;\nvarying vec4 colour;\nvarying vec2 place;\nvarying float look;\n#line 1\n").Append(pixelMain);

        using var stream = new MemoryStream();
        using var to = new BinaryWriter(stream, Encoding.UTF8);
        to.Write("MGFX"u8);
        to.Write((byte)FormatVersion);
        to.Write(OpenGlProfile);
        to.Write(0); // the key, filled in below

        WriteValueBuffers(to, uniforms.Length);
        to.Write(2);
        WritePixelShader(to, name, pixel.ToString(), uniforms.Length > 0);
        WriteVertexShader(to, name);

        to.Write(2 + uniforms.Length);
        WriteParameter(to, EffectParameterClass.Matrix, EffectParameterType.Single, "Transform", 4, 4);
        WriteParameter(to, EffectParameterClass.Object, EffectParameterType.Texture2D, "Picture", 0, 0);
        foreach (Uniform uniform in uniforms)
            WriteParameter(to, uniform.Floats == 1 ? EffectParameterClass.Scalar : EffectParameterClass.Vector,
                EffectParameterType.Single, uniform.Name, 1, uniform.Floats);

        // One technique with one pass: vertex shader 1, pixel shader 0, no blend, depth or raster state of its own.
        to.Write(1);
        to.Write(name);
        to.Write(0);
        to.Write(1);
        to.Write("Pass");
        to.Write(0);
        to.Write(1);
        to.Write(0);
        to.Write([0, 0, 0]);
        to.Write("MGFX"u8);

        byte[] code = stream.ToArray();
        // The framework keeps effects by this key, so it must differ between different sources.
        BinaryPrimitives.WriteInt32LittleEndian(code.AsSpan(6), Hash(code.AsSpan(10)));
        return new Effect(device, code) { Name = name };
    }

    /// <summary>Each has a name, a size, and the parameters in it with their offsets.</summary>
    private static void WriteValueBuffers(BinaryWriter to, int uniforms)
    {
        to.Write(uniforms > 0 ? 2 : 1);
        to.Write("vs_uniforms_vec4");
        to.Write((short)64);
        to.Write(1);
        to.Write(0);
        to.Write((ushort)0);
        if (uniforms == 0)
            return;
        to.Write("ps_uniforms_vec4");
        to.Write((short)(uniforms * 16));
        to.Write(uniforms);
        for (int i = 0; i < uniforms; i++)
        {
            to.Write(i + 2);
            to.Write((ushort)(i * 16));
        }
    }

    private static void WritePixelShader(BinaryWriter to, string name, string source, bool hasValues)
    {
        WriteSource(to, isVertex: false, name, source);
        // One flat texture in slot 0, which is parameter 1.
        to.Write([1, 0, 0, 0, 0]);
        to.Write("Picture");
        to.Write((byte)1);
        to.Write((byte)(hasValues ? 1 : 0));
        if (hasValues)
            to.Write((byte)1);
        to.Write((byte)0);
    }

    private static void WriteVertexShader(BinaryWriter to, string name)
    {
        WriteSource(to, isVertex: true, name, VertexSource);
        // No texture, and value buffer 0.
        to.Write([0, 1, 0]);
        to.Write((byte)attributes.Length);
        foreach ((string attribute, VertexElementUsage usage, byte index) in attributes)
        {
            to.Write(attribute);
            to.Write((byte)usage);
            to.Write(index);
            to.Write((short)0);
        }
    }

    private static void WriteSource(BinaryWriter to, bool isVertex, string name, string source)
    {
        to.Write(isVertex);
        to.Write(name);
        to.Write("main");
        byte[] text = Encoding.ASCII.GetBytes(source);
        to.Write(text.Length);
        to.Write(text);
    }

    private static void WriteParameter(BinaryWriter to, EffectParameterClass kind, EffectParameterType type, string name, int rows, int columns)
    {
        to.Write((byte)kind);
        to.Write((byte)type);
        to.Write(name);
        to.Write("");
        to.Write(0);
        to.Write((byte)rows);
        to.Write((byte)columns);
        // No elements and no members.
        to.Write(0L);
        for (int i = 0; i < rows * columns; i++)
            to.Write(0f);
    }

    private static int Hash(ReadOnlySpan<byte> data)
    {
        uint hash = 2166136261;
        foreach (byte b in data)
            hash = (hash ^ b) * 16777619;
        return (int)hash;
    }
}
