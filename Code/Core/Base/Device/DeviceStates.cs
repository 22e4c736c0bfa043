/*
 * Swaps values into the device and pushes each one displaced onto a small stack held in the
 * struct, so that Restore can swap them back. Render, Stage and Sampler wrap their arguments in a
 * Change for Set, which calls Exchange; Restore runs the same Exchange on the stored changes.
 * Without a device nothing is set or pushed.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Core;

/// <summary>Sets states of the device for one drawing and remembers what they were, until <see cref="Restore"/>.</summary>
internal ref struct DeviceStates(IDirect3DDevice9? device)
{
    private Changes _changes;
    private int _count;

    private enum Kind
    {
        Render,
        Stage,
        Sampler,
    }

    public void Render(int state, bool on) => Render(state, on ? 1 : 0);

    public void Render(int state, int value) => Set(new Change(Kind.Render, 0, state, value));

    public void Stage(int stage, int state, int value) => Set(new Change(Kind.Stage, stage, state, value));

    public void Sampler(int sampler, int state, int value) => Set(new Change(Kind.Sampler, sampler, state, value));

    /// <summary>Blends what is drawn over the picture by its alpha.</summary>
    public void BlendByAlpha()
    {
        Render(D3D9.D3DRS_ALPHABLENDENABLE, true);
        Render(D3D9.D3DRS_SRCBLEND, D3D9.D3DBLEND_SRCALPHA);
        Render(D3D9.D3DRS_DESTBLEND, D3D9.D3DBLEND_INVSRCALPHA);
    }

    public void Restore()
    {
        // Newest first, for a state that was set twice: 1 replaced by 5 and then by 7 stacks 1 and
        // 5, and unwinding sets 5, then 1. The count ends at 0, so a second call does nothing.
        while (_count > 0)
            Exchange(device!, _changes[--_count]);
    }

    private void Set(Change change)
    {
        // Kind, unit and state stay and only the value becomes the old one, so Exchange can undo
        // it.
        if (device != null)
            _changes[_count++] = change with { Value = Exchange(device, change) };
    }

    private static int Exchange(IDirect3DDevice9 device, Change change)
    {
        int before;
        switch (change.Kind)
        {
            case Kind.Render:
                device.GetRenderState(change.State, out before);
                device.SetRenderState(change.State, change.Value);
                break;
            case Kind.Stage:
                device.GetTextureStageState(change.Unit, change.State, out before);
                device.SetTextureStageState(change.Unit, change.State, change.Value);
                break;
            default:
                device.GetSamplerState(change.Unit, change.State, out before);
                device.SetSamplerState(change.Unit, change.State, change.Value);
                break;
        }
        return before;
    }

    private readonly record struct Change(Kind Kind, int Unit, int State, int Value);

    /// <summary>
    /// Holds the changes without a heap allocation; a 25th before Restore throws
    /// IndexOutOfRangeException.
    /// </summary>
    [InlineArray(24)]
    private struct Changes
    {
        private Change _first;
    }
}
