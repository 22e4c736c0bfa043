namespace Velquor.Core;

/// <summary>A track of keys, evenly spaced in time. Frames are of 1/30 second, whatever the track's own rate.</summary>
public sealed class CQ7AnimKey : IDisposable
{
    public const uint KEY_VECTOR3 = 0;
    public const uint KEY_QUATERNION = 1;

    private const float FramesPerSecond = 30;

    /// <summary>What the keys are: 0 vectors, 1 rotations.</summary>
    public uint m_eType;

    public int m_nCount;

    /// <summary>Keys in a second.</summary>
    public float m_fSamplingRate;

    /// <summary>One key more than <see cref="m_nCount"/>, the last one twice: a __Vector3[] or a __Quaternion[] by the type.</summary>
    public Array? m_pDatas;

    /// <summary>The track's length in frames.</summary>
    public float FrameCount => m_nCount * m_fSamplingRate / FramesPerSecond;

    /// <summary>Reads a track. Throws when the file ends before its keys do.</summary>
    public bool Load(FileReader reader)
    {
        Release();
        if (!reader.Read(out int count))
            throw new Q7RuntimeError("CQ7AnimKey: failed to load count, EOF");
        if (count <= 0)
            return true;

        reader.Read(out m_eType);
        reader.Read(out m_fSamplingRate);
        switch (m_eType)
        {
            case KEY_VECTOR3:
                m_pDatas = ReadKeys<__Vector3>(reader, count, 12);
                break;
            case KEY_QUATERNION:
                m_pDatas = ReadKeys<__Quaternion>(reader, count, 16);
                break;
            default: // the file holds no keys of another type
                return true;
        }
        m_nCount = count;
        return true;
    }

    /// <summary>Writes the track as <see cref="Load"/> reads it.</summary>
    public void WriteTo(BinaryWriter file)
    {
        file.Write(m_nCount);
        if (m_nCount <= 0)
            return;
        file.Write(m_eType);
        file.Write(m_fSamplingRate);
        if (m_pDatas is __Vector3[] vectors)
            file.WriteRecords<__Vector3>(vectors.AsSpan(0, m_nCount));
        if (m_pDatas is __Quaternion[] rotations)
            file.WriteRecords<__Quaternion>(rotations.AsSpan(0, m_nCount));
    }

    /// <summary>The vector at a frame; false when the track has none there.</summary>
    public bool DataGet(float frame, out __Vector3 value)
    {
        value = default;
        if (m_pDatas is not __Vector3[] keys || !Find(frame, m_fSamplingRate, m_nCount, out var key, out var part))
            return false;
        value = part == 0 ? keys[key] : keys[key] * (1 - part) + keys[key + 1] * part;
        return true;
    }

    /// <summary>The rotation at a frame; false when the track has none there.</summary>
    public bool DataGet(float frame, out __Quaternion value)
    {
        value = default;
        if (m_pDatas is not __Quaternion[] keys || !Find(frame, m_fSamplingRate, m_nCount, out var key, out var part))
            return false;
        if (part == 0)
            value = keys[key];
        else
            value.Slerp(keys[key], keys[key + 1], part);
        return true;
    }

    /// <summary>Takes a copy of another track's keys.</summary>
    public void Duplicate(CQ7AnimKey source)
    {
        m_eType = source.m_eType;
        m_nCount = source.m_nCount;
        m_fSamplingRate = source.m_fSamplingRate;
        if (source.m_pDatas is { } keys && m_pDatas?.GetType() == keys.GetType() && m_pDatas.Length == keys.Length)
            keys.CopyTo(m_pDatas, 0);
        else
            m_pDatas = (Array?)source.m_pDatas?.Clone();
    }

    /// <summary>Empties the track.</summary>
    public void Release()
    {
        m_eType = KEY_VECTOR3;
        m_nCount = 0;
        m_fSamplingRate = 0;
        m_pDatas = null;
    }

    public void Dispose() => Release();

    private static T[] ReadKeys<T>(FileReader reader, int count, int size) where T : unmanaged
    {
        if (count > reader.Remaining / size)
            throw new Q7RuntimeError("CQ7AnimKey: more keys than the file holds");
        var keys = new T[count + 1];
        reader.ReadRecords(keys.AsSpan(0, count));
        keys[count] = keys[count - 1];
        return keys;
    }

    /// <summary>The key at or before a frame and the part of the way to the next one. The last key holds for one key's time.</summary>
    internal static bool Find(float frame, float rate, int count, out int key, out float part)
    {
        var position = rate / FramesPerSecond * frame;
        key = 0;
        part = 0;
        if (!(position > -1 && position < count + 1f))
            return false;
        key = (int)position;
        if (key < count)
            part = position - key;
        return true;
    }
}
