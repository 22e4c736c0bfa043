namespace Ombra;

/// <summary>How a draw reads its texture, whatever the texture itself says.</summary>
public readonly record struct SamplerState(TextureWrap WrapU, TextureWrap WrapV, TextureFilter Filter, int Aniso = 0);
