using System.Numerics;

namespace Velquor.View;

/// <summary>Paints capes.</summary>
public static class CloakView
{
    private static readonly int s_OverlapMode = Shader.Id("_ZUOverlapMode"), s_Paint = Shader.Id("_ZUPaint");
    private static readonly int s_SymbolOn = Shader.Id("_ZUSymbolOn"), s_SymbolMap = Shader.Id("_ZUSymbolMap");

    /// <summary>Adds a clan's pattern, paint (0xRRGGBB, 0 for none) and crest to a block, and gives that to the renderer.</summary>
    public static void ApplyClanCape(Renderer renderer, MaterialBlock block, int overlapMode, uint paint, Texture? symbol)
    {
        block.SetFloat(s_OverlapMode, overlapMode);
        block.SetVector(s_Paint, paint != 0 ? OmbraDeviceLights.ColorOf(paint) : new Vector4(1, 1, 1, 0));
        block.SetFloat(s_SymbolOn, symbol ? 1 : 0);
        if (symbol)
            block.SetTexture(s_SymbolMap, symbol);
        renderer.Block = block;
    }
}
