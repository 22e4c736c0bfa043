namespace Velquor.Core;

/// <summary>Reads or writes the fields of an effect record, so that one list of them serves both ways.</summary>
internal readonly struct FxRecord(FileReader file, bool writing)
{
    public bool Reading => !writing;

    public static FxRecord From(FileReader file) => new(file, writing: false);

    public static FxRecord To(FileReader file) => new(file, writing: true);

    public void Field(ref int value) => _ = writing ? file.FxWrite(value) : file.Read(out value);

    public void Field(ref uint value) => _ = writing ? file.FxWrite(value) : file.Read(out value);

    public void Field(ref float value) => _ = writing ? file.FxWrite(value) : file.Read(out value);

    public void Field(ref bool value) => _ = writing ? file.FxWrite(value) : file.Read(out value);

    public void Field(ref sbyte value) => _ = writing ? file.FxWrite(value) : file.Read(out value);

    public void Field(ref __Vector3 value) => _ = writing ? file.FxWrite(value) : file.Read(out value);

    public void Field(ref __Matrix44 value) => _ = writing ? file.FxWrite(value) : file.Read(out value);

    /// <summary>A number that the file holds in one byte.</summary>
    public void Byte(ref int value)
    {
        var stored = (byte)value;
        _ = writing ? file.FxWrite(stored) : file.Read(out stored);
        if (Reading)
            value = stored;
    }

    public void FileName(ref string name) =>
        _ = writing ? file.FxWriteFixedString(name, Q7FXHelper.MAX_PATH) : file.ReadFixedString(Q7FXHelper.MAX_PATH, out name);

    /// <summary>A number that sizes an array. Throws for one that only a damaged file can hold.</summary>
    public void Count(ref int value, int most, string what)
    {
        Field(ref value);
        if (Reading && value > most)
            throw new Q7RuntimeError($"an effect part has {value} {what}, more than {most}");
    }

    /// <summary>Passes over bytes, or over the rest of the file.</summary>
    public void Skip(long bytes) => file.Seek(Math.Min(bytes, file.Remaining), (int)SeekOrigin.Current);
}
