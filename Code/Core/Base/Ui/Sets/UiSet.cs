namespace Velquor.Core;

/// <summary>A set of windows, made for one kind of device.</summary>
public enum UiSet
{
    PC,
    Mobil,
}
