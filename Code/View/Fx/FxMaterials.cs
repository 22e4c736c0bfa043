using System.Numerics;

namespace Velquor.View;

/// <summary>Says in the numbers of our shaders what a state of the old device means, and in which order what it draws is sorted.</summary>
public static class FxMaterials
{
    /// <summary>Whether the old device's hidden faces stay hidden.</summary>
    public static bool FxCull = true;

    /// <summary>Whether translucent things are drawn in the order in which they came.</summary>
    public static bool KeepOrder = true;

    internal const int BlendZero = 0, BlendOne = 1, BlendSrcColor = 3, BlendSrcAlpha = 5, BlendInverseSrcColor = 6, BlendInverseSrcAlpha = 10;
    internal const int BlendDstColor = 2, BlendInverseDstColor = 4, BlendDstAlpha = 7, BlendInverseDstAlpha = 8;
    internal const int TestNearer = 4, TestNothing = 8;

    private const int Both = 0, PictureAlone = 1, ColorAlone = 2, Added = 3, Doubled = 4, Quadrupled = 5;
    private const int ShowAll = 0, HideFront = 1, HideBack = 2;
    private const int Translucent = 3000;
    private const int SolidAlpha = 63;
    private const float SortStep = 0.001f;

    // What the old device calls factor 1, 2, 3 ... is ours here.
    private static ReadOnlySpan<byte> Blends => [0, 1, 3, 6, 5, 10, 7, 8, 2, 4, 9];

    /// <summary>The settings for a state of the old device, all of it in that one's numbers.</summary>
    /// <param name="world">Where the thing stands: a mirrored one shows its other faces.</param>
    /// <param name="useTex">Whether there is a picture.</param>
    /// <param name="queue">The place in the order of drawing.</param>
    /// <param name="honorCull">Whether faces may be hidden at all.</param>
    public static FxMatState World(bool alphaBlend, int srcBlend, int destBlend, int colorOp, int colorArg1, int colorArg2,
        int alphaOp, int alphaArg1, int alphaArg2, bool alphaTest, int alphaRef, bool zEnable, bool zWrite, int cullMode,
        in Matrix4x4 world, bool useTex, int queue, bool honorCull)
    {
        var isSolid = !alphaBlend || queue < Translucent || alphaTest && alphaRef > SolidAlpha;
        return new FxMatState(
            alphaBlend ? MapBlend(srcBlend) : BlendOne,
            alphaBlend ? MapBlend(destBlend) : BlendZero,
            WithoutPicture(MapOp(colorOp, colorArg1, colorArg2, alpha: false)),
            WithoutPicture(MapOp(alphaOp, alphaArg1, alphaArg2, alpha: true)),
            zEnable ? TestNearer : TestNothing,
            zEnable && zWrite && isSolid ? 1 : 0,
            alphaTest ? alphaRef : -1,
            honorCull && FxCull ? OmbraCullOf(cullMode, world) : ShowAll,
            useTex);

        int WithoutPicture(int op) => !useTex && op == PictureAlone ? ColorAlone : op;
    }

    /// <summary>Our number of a blend factor of the old device.</summary>
    public static int MapBlend(int d3d) => d3d is >= 1 and <= 11 ? Blends[d3d - 1] : BlendOne;

    /// <summary>Our number of an operation of the old device; of alphas it only multiplies or picks one.</summary>
    public static int MapOp(int op, int arg1, int arg2, bool alpha) => op switch
    {
        D3D9.D3DTOP_DISABLE => ColorAlone,
        D3D9.D3DTOP_SELECTARG1 => Picked(arg1),
        D3D9.D3DTOP_SELECTARG2 => Picked(arg2),
        _ when alpha => Both,
        D3D9.D3DTOP_MODULATE2X => Doubled,
        D3D9.D3DTOP_MODULATE4X => Quadrupled,
        D3D9.D3DTOP_ADD => Added,
        _ => Both,
    };

    /// <summary>Which faces are hidden: those that the old device hides, the others on a mirrored thing.</summary>
    public static int OmbraCullOf(int cullMode, in Matrix4x4 world)
    {
        var hidden = cullMode switch { D3D9.D3DCULL_CCW => HideBack, D3D9.D3DCULL_CW => HideFront, _ => ShowAll };
        var x = new Vector3(world.M11, world.M12, world.M13);
        var y = new Vector3(world.M21, world.M22, world.M23);
        var z = new Vector3(world.M31, world.M32, world.M33);
        var isMirrored = Vector3.Dot(Vector3.Cross(x, y), z) < 0;
        return isMirrored && hidden != ShowAll ? HideFront + HideBack - hidden : hidden;
    }

    /// <summary>
    /// Moves and grows a box until it lies nearer than the one before, so that the engine, which draws from far to near, keeps the
    /// order in which things came. The given box stays inside.
    /// </summary>
    /// <param name="bounds">The box of the thing.</param>
    /// <param name="eye">Where the camera stands.</param>
    /// <param name="forward">Where it looks.</param>
    /// <param name="previous">How far the box before was, and then this one.</param>
    public static Box KeepSubmitOrder(Box bounds, Vector3 eye, Vector3 forward, ref float previous)
    {
        var depth = Vector3.Dot(forward, bounds.Center - eye);
        previous = Math.Min(depth, previous - SortStep);
        if (depth <= previous)
            return bounds;
        var shift = forward * (previous - depth);
        return new Box(bounds.Center + shift, bounds.Half + Vector3.Abs(shift));
    }

    /// <summary>The box in the world around one that stands where a matrix says, and never flat.</summary>
    public static Box WorldBoundsOf(Box bounds, in Matrix4x4 matrix)
    {
        const float margin = 0.005f;
        var box = bounds.Transformed(matrix);
        return box with { Half = box.Half + new Vector3(margin) };
    }

    private static int Picked(int arg) => (arg & 15) == D3D9.D3DTA_TEXTURE ? PictureAlone : ColorAlone;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        FxCull = true;
        KeepOrder = true;
    }
}
