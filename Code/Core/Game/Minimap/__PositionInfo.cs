namespace Velquor.Core;

/// <summary>A dot on the minimap: a place in the world, whose it is, and its colour.</summary>
public readonly record struct __PositionInfo(__Vector3 vPos, int iID, uint crType);
