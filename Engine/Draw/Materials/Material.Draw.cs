namespace Ombra;

public sealed partial class Material
{
    // Where the values lie in those of the frame, and for which turn that holds; 0 = they have changed.
    private int turn, place;

    // The keywords and the program found for them; -1 = to be looked up.
    private int keywordTurn = -1;
    private uint mask;
    private GpuHandle? program;
    private ShaderVariant programVariant;

    /// <summary>Puts the material's values among those of the frame. What is done before the draws is handed over in one piece.</summary>
    internal void Prepare()
    {
        if (turn == FrameValues.Turn || values.Length == 0)
            return;
        turn = FrameValues.Turn;
        values.CopyTo(FrameValues.Add(values.Length, out place));
    }

    /// <summary>Fills in everything of a draw that comes from the material; false when it cannot draw.</summary>
    internal bool Fill(ref GpuDraw draw, int pass = 0, ShaderVariant variant = ShaderVariant.Plain)
    {
        if (shader is null || !Alive)
            return false;
        if (keywordTurn != Globals.KeywordTurn)
        {
            keywordTurn = Globals.KeywordTurn;
            mask = shader.Source.Mask(keywords) | Globals.Mask(shader);
            program = null;
        }
        variant = shader.Needed(mask, variant);
        var handle = pass > 0 ? shader.Program(pass, mask) : FirstPass(shader, variant);
        if (handle is null)
            return false;
        Prepare();
        draw.Program = handle.Name;
        draw.State = pass > 0 && pass < shader.Source.States.Count ? shader.Source.States[pass] : State;
        (draw.Material, draw.MaterialSize) = (place, values.Length);
        draw.TextureCount = textures.Length;
        for (var i = 0; i < textures.Length; i++)
            draw.Textures[i] = Texture.Read(textures[i], null, shader.Source.Textures[i].Array);
        if ((variant & ShaderVariant.Shadows) != 0)
            draw.Textures[draw.TextureCount++] = SunShadow.Map;
        if ((variant & ShaderVariant.Caster) != 0)
            draw.State = GpuState.Solid with { Cull = State.Cull, Recedes = true };
        return true;
    }

    private GpuHandle? FirstPass(Shader shader, ShaderVariant variant)
    {
        if (program is not { Current: true } || programVariant != variant)
            (program, programVariant) = (shader.Program(0, mask, variant), variant);
        return program;
    }

    /// <summary>The material's values with those of a block over them; gives their place.</summary>
    internal int Overlay(ReadOnlySpan<BlockValue> block)
    {
        var into = FrameValues.Add(values.Length, out var at);
        values.CopyTo(into);
        foreach (var value in block)
            if (!value.IsTexture)
                shader?.Source.Values.Write(into, value.Id, value.Vector);
        return at;
    }

    /// <summary>Puts the textures of a block over the material's own; the sampler is for "_BaseMap".</summary>
    internal void Overlay(ref GpuDraw draw, ReadOnlySpan<BlockValue> block, SamplerState? sampler)
    {
        foreach (var value in block)
        {
            var at = value.IsTexture ? shader?.TextureAt(value.Id) ?? -1 : -1;
            if (at >= 0)
                draw.Textures[at] = Texture.Read(value.Texture, at == baseMapAt ? sampler : null, shader!.Source.Textures[at].Array);
        }
    }

    /// <summary>Has the draw read another picture as "_BaseMap", or the same one in another way.</summary>
    internal void Overlay(ref GpuDraw draw, Texture? texture, SamplerState? sampler)
    {
        if (baseMapAt >= 0)
            draw.Textures[baseMapAt] = Texture.Read(texture, sampler, shader!.Source.Textures[baseMapAt].Array);
    }
}
