namespace Velquor.Core;

/// <summary>The list of a model's animations.</summary>
public sealed class CQ7AnimControl : CQ7BaseFileAccess
{
    private const int MaxCount = 1024;
    private const int SmallestEntry = 52;

    /// <summary>
    /// Gives the animations of a file, or null: asked with true before the file is read, and with false when it could not be.
    /// </summary>
    public static Func<string, bool, IReadOnlyList<__AnimData>?>? HostAnimData;

    private readonly List<__AnimData> _datas = [];

    public CQ7AnimControl() => m_dwType |= My3D.OBJ_ANIM_CONTROL;

    /// <summary>The number of animations.</summary>
    public int Count => _datas.Count;

    /// <summary>An animation by its number, null when there is none.</summary>
    public __AnimData? DataGet(int index) => (uint)index < (uint)_datas.Count ? _datas[index] : null;

    public void Add(__AnimData data) => _datas.Add(data);

    public override bool LoadFromFile(string? name)
    {
        if (TakeFromHost(name, before: true))
            return true;
        return base.LoadFromFile(name) || TakeFromHost(name, before: false);
    }

    /// <summary>Reads a list, which has no object header. Throws when the file cannot hold it.</summary>
    public override bool Load(FileReader reader)
    {
        _datas.Clear();
        if (!reader.Read(out int count) || count is < 0 or > MaxCount || count > reader.Remaining / SmallestEntry)
        {
            // Enciphered lists end here too: their first bytes make no sensible count.
            throw new Q7RuntimeError("CQ7AnimControl: no plain animation list");
        }
        for (var i = 0; i < count; i++)
            _datas.Add(LoadEntry(reader));
        return true;
    }

    public override void WriteTo(BinaryWriter file)
    {
        file.Write(_datas.Count);
        foreach (var data in _datas)
        {
            var name = ClientCodePage.GetBytes(data.szName);
            file.Write(0);
            file.Write(data.fFrmStart);
            file.Write(data.fFrmEnd);
            file.Write(data.fFrmPerSec);
            file.Write(data.fFrmPlugTraceStart);
            file.Write(data.fFrmPlugTraceEnd);
            file.Write(data.fFrmSound0);
            file.Write(data.fFrmSound1);
            file.Write(data.fTimeBlend);
            file.Write(data.iBlendFlags);
            file.Write(data.fFrmStrike0);
            file.Write(data.fFrmStrike1);
            file.Write(name.Length);
            file.Write(name);
        }
    }

    public override void Release()
    {
        _datas.Clear();
        base.Release();
    }

    private static __AnimData LoadEntry(FileReader reader)
    {
        var data = new __AnimData();
        reader.Read(out int _);
        reader.Read(out data.fFrmStart);
        reader.Read(out data.fFrmEnd);
        reader.Read(out data.fFrmPerSec);
        reader.Read(out data.fFrmPlugTraceStart);
        reader.Read(out data.fFrmPlugTraceEnd);
        reader.Read(out data.fFrmSound0);
        reader.Read(out data.fFrmSound1);
        reader.Read(out data.fTimeBlend);
        reader.Read(out data.iBlendFlags);
        reader.Read(out data.fFrmStrike0);
        reader.Read(out data.fFrmStrike1);
        if (!reader.Read(out int length) || length < 0 || length > reader.Remaining)
            throw new Q7RuntimeError("CQ7AnimControl: a name is cut short");
        data.szName = reader.ReadCString(length);
        return data;
    }

    private bool TakeFromHost(string? name, bool before)
    {
        if (HostAnimData?.Invoke(name ?? "", before) is not { Count: > 0 } datas)
            return false;
        _datas.Clear();
        _datas.AddRange(datas);
        FileNameSet(name);
        return true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostAnimData = null;
}
