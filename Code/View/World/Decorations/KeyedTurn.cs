using System.Numerics;

namespace Velquor.View;

/// <summary>Turns a thing of a zone's scene as the rotation keys of its shape say, round and round: the sails of a mill.</summary>
public sealed class KeyedTurn : Component
{
    /// <summary>The last key leads back to the first.</summary>
    public Quaternion[] keys = [];

    public float keysPerSecond = 1;

    private float _at;

    protected override void OnUpdate()
    {
        if (keys.Length == 0 || keysPerSecond <= 0)
            return;
        _at = (_at + Clock.Delta * keysPerSecond) % keys.Length;
        var key = (int)_at;
        Entity.LocalRotation = Quaternion.Slerp(keys[key], keys[(key + 1) % keys.Length], _at - key);
    }
}
