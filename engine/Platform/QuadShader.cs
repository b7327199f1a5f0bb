using System.Numerics;
using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>The one shader that everything is drawn with.</summary>
internal sealed unsafe class QuadShader
{
    // Pictures come with premultiplied colours; with the right alpha one blend covers plain, faded and glowing quads.
    private const string VertexCode = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 colour;
        layout(location = 3) in vec4 look;
        uniform vec2 unit;
        out vec2 texel;
        out vec4 tint;
        out vec4 effect;
        void main() {
            texel = uv;
            tint = colour;
            effect = look;
            gl_Position = vec4(position * unit, 0.0, 1.0);
        }
        """;

    private const string FragmentCode = """
        #version 330
        in vec2 texel;
        in vec4 tint;
        in vec4 effect;
        uniform sampler2D page;
        out vec4 result;
        void main() {
            vec4 c = texture(page, texel) * vec4(tint.rgb * tint.a, tint.a);
            float light = dot(c.rgb, vec3(0.3, 0.59, 0.11));
            c.rgb = mix(c.rgb, vec3(light), effect.x);
            // A flash spares what is dark: without its outline a figure turns into a ghost.
            c.rgb = mix(c.rgb, vec3(c.a), effect.y * smoothstep(0.2, 0.45, light / max(c.a, 0.01)));
            result = vec4(c.rgb, c.a * (1.0 - effect.z));
        }
        """;

    private readonly uint _id;
    private readonly int _unit, _page;

    public QuadShader()
    {
        Shader shader = Raylib.LoadShaderFromMemory(VertexCode, FragmentCode);
        _id = shader.Id;
        _unit = Raylib.GetShaderLocation(shader, "unit");
        _page = Raylib.GetShaderLocation(shader, "page");
    }

    /// <summary>From now on the canvas fills the viewport, and pictures come from the given texture slot.</summary>
    public void Enable(int slot)
    {
        Rlgl.EnableShader(_id);
        var unit = new Vector2(2 / Screen.Width, 2 / Screen.Height);
        Rlgl.SetUniform(_unit, &unit, (int)ShaderUniformDataType.Vec2, 1);
        Rlgl.SetUniform(_page, &slot, (int)ShaderUniformDataType.Int, 1);
    }
}
