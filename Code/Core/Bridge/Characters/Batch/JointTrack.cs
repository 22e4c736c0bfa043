namespace Velquor.Core;

/// <summary>What a track of keys does to its joint.</summary>
internal enum JointTrack { Pos, Rot, Scale, Orient }
