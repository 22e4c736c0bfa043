using System.Numerics;
using System.Text;

namespace Velquor.View;

// The overlay: a block of text in the top left corner. Its words are Turkish, as those of all diagnostics.
public sealed partial class VelquorPerfHost
{
    private const int InFrontOfAll = 32760;
    private const double RefreshSeconds = 0.25;
    private const int FramesShown = 240;
    private const int PhasesInLine = 6; // all in one would not fit into a small window
    private const float BytesInKb = 1024, BytesInMb = 1024 * 1024;

    private static readonly Vector2 s_framesRoom = new(460, 24), s_detailsRoom = new(790, 130);

    private readonly StringBuilder _sb = new(512);
    private Entity? _canvasGo, _plate;
    private GuiText? _tmp;
    private double _nextText;

    /// <summary>What the overlay shows.</summary>
    internal string OverlayText => _tmp ? _tmp.Text : "";

    private void RefreshOverlay()
    {
        if (!_canvasGo)
            BuildOverlay();
        var now = Clock.Unscaled;
        if (now < _nextText)
            return;
        _nextText = now + RefreshSeconds;
        _sb.Clear();
        AppendFrames();
        if (s_mode == Detailed)
            AppendDetails();
        _tmp!.SetText(_sb);
    }

    private void BuildOverlay()
    {
        _canvasGo = new Entity("VelquorPerfOverlay", null, rect: true, Layers.Gui) { KeepAcrossScenes = true };
        _canvasGo.Add<GuiCanvas>().Order = InFrontOfAll;
        // The player's own bars lie behind the text.
        _plate = HostPanel.Panel(_canvasGo, "plate", Vector2.UnitY, Vector2.UnitY, new Color(0, 0, 0, 0.65f));
        _plate.Rect!.Pivot = Vector2.UnitY;
        var node = new Entity("Text", _canvasGo, rect: true, Layers.Gui);
        var rect = node.Rect!;
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        (rect.Pos, rect.Size) = (new Vector2(6, -4), new Vector2(760, 140));
        _tmp = node.Add<GuiText>();
        _tmp.Size = 15;
        _tmp.Hits = false;
        _tmp.Wrap = false;
        _tmp.Color = new Color(1, 1, 0.6f);
        UiKontur.Ayarla(_tmp, 0.2f, new Color32(0, 0, 0, 255));
        ShowOrHide();
    }

    private void ShowOrHide()
    {
        _canvasGo?.Active = s_mode != 0;
        _plate?.Rect!.Size = s_mode == Detailed ? s_detailsRoom : s_framesRoom;
    }

    // Frames a second, then the average (ort), the percentiles and the longest (en uzun) of the frame times.
    private void AppendFrames()
    {
        VelquorPerfStats.Percentiles(FramesShown, out var avg, out _, out var p95, out var p99, out var max);
        _sb.Append("fps ").AppendF(avg > 0 ? 1000 / avg : 0, 1).Append("  ort ").AppendF(avg, 1).Append("  p95 ").AppendF(p95, 1)
            .Append("  p99 ").AppendF(p99, 1).Append("  en uzun ").AppendF(max, 0).Append(" ms");
    }

    private void AppendDetails()
    {
        // ana: main thread
        _sb.Append("\nCPU ").AppendF((float)VelquorPerfStats.CpuFrameMs, 1).Append(" (ana ").AppendF((float)VelquorPerfStats.CpuMainMs, 1)
            .Append(" / render ").AppendF((float)VelquorPerfStats.CpuRenderMs, 1).Append(")  GPU ").AppendF((float)VelquorPerfStats.GpuMs, 1).Append(" ms");

        // çizim: draws; üçgen: triangles; gölge: shadows; deri: skins
        _sb.Append("\ncizim ").AppendN(VelquorPerfStats.DrawCalls).Append("  setpass ").AppendN(VelquorPerfStats.SetPassCalls)
            .Append("  ucgen ").AppendN(VelquorPerfStats.Triangles).Append("  golge ").AppendN(VelquorPerfStats.ShadowCasters)
            .Append("  deri ").AppendN(VelquorPerfStats.VisibleSkinned);

        // kare: frame; yığın: heap; giren: who arrived
        _sb.Append("\nGC/kare ").AppendF(VelquorPerfStats.LastGcAllocBytes / BytesInKb, 1).Append(" KB  GC yigin ")
            .AppendF(VelquorPerfStats.GcUsedBytes / BytesInMb, 0).Append(" MB  sistem ").AppendF(VelquorPerfStats.SystemUsedBytes / BytesInMb, 0)
            .Append(" MB  paket ").AppendN(VelquorPerfStats.LastPackets).Append("  giren ").AppendN(VelquorPerfStats.LastEntityIn);

        // çözünürlük: resolution; boşta: idle; hedef: target; doku: textures
        _sb.Append("\ncozunurluk x").AppendF(VelquorDynamicResolution.Multiplier, 2).Append(' ').Append(VelquorDynamicResolution.Metric)
            .Append("  termal ").Append(VelquorThermal.Level).Append(VelquorFrameRate.Idle ? "  bosta" : "").Append("  hedef ")
            .Append(VelquorFrameRate.Effective).Append(" fps  doku ").AppendF(VelquorTextureBudget.LastBytes / BytesInMb, 0).Append(" MB");

        for (var slot = 0; slot < ClientProf.Names.Length; slot++)
            _sb.Append(slot % PhasesInLine == 0 ? "\n" : "  ").Append(ClientProf.Names[slot]).Append(' ').AppendF((float)ClientProf.Last[slot], 2);
    }
}
