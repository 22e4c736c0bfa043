using System.Numerics;

namespace Velquor.View;

/// <summary>What both kinds of boards are: one picture that changes and fades with the part's age.</summary>
public abstract class FxPictureRuntime : FxPartRuntime
{
    private const int MostCorners = 10;

    private protected int _texIdx;
    private protected Color32 _color;

    public override void Create(ZUFxPlayer owner, ZUFxPartAsset data)
    {
        base.Create(owner, data);
        EnsureQuadRenderer();
        Init();
    }

    public override void Init()
    {
        base.Init();
        (_texIdx, _color) = (0, White(1));
    }

    public override bool Tick(float dt)
    {
        if (!base.Tick(dt))
            return false;
        (_texIdx, _color) = (TexIndex(Data.texLoop), White(FadeAlpha()));
        Advance(dt);
        return true;
    }

    /// <summary>White, as opaque as a number from 0 to 1 says.</summary>
    internal static Color32 White(float alpha) => new(255, 255, 255, (byte)Math.Clamp(alpha * 255, 0, 255));

    /// <summary>Whether there is a picture to show; if not, the mesh is emptied.</summary>
    private protected bool HasPicture()
    {
        if (!Mesh)
            return false;
        if (IsRunning && (Data.numTex < 1 || _texIdx < Data.numTex))
            return true;
        Mesh.Clear();
        return false;
    }

    private protected void Draw(ReadOnlySpan<Vector3> corners, ReadOnlySpan<Vector2> uv, ReadOnlySpan<int> triangles)
    {
        Span<Color32> colors = stackalloc Color32[MostCorners];
        colors.Fill(_color);
        Mesh!.SetVertices(corners);
        Mesh.SetColors(colors[..corners.Length]);
        Mesh.SetUv(0, uv);
        Mesh.SetIndices(triangles, wide: false);
        Mesh.RecalcBox();
        ApplyFrame(_texIdx);
        Show();
    }
}
