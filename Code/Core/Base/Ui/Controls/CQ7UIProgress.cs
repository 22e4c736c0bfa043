namespace Velquor.Core;

/// <summary>A bar that fills, from the left or, when it is higher than wide, from the bottom.</summary>
/// <remarks>Its pictures are image children: 0 in the reserved number for the background, 1 for what fills.</remarks>
public class CQ7UIProgress : CQ7UIBase
{
    private const int Foreground = 1;

    private int _minimum;
    private int _maximum = 100;
    private int _target;
    private float _current;
    private float _delay;
    private float _speed;

    public CQ7UIProgress() => m_eType = UiNodeType.Progress;

    /// <summary>How full the bar looks now, 0 to 1.</summary>
    public float Ratio25 => _maximum > _minimum ? (_current - _minimum) / (_maximum - _minimum) : 0;

    /// <summary>Sets the range, into which the value is brought.</summary>
    public void SetRange(int minimum, int maximum)
    {
        _minimum = minimum;
        _maximum = Math.Max(minimum, maximum);
        _target = Math.Clamp(_target, _minimum, _maximum);
        _current = Math.Clamp(_current, _minimum, _maximum);
        UpdateFrGndImage();
    }

    /// <summary>Moves the bar to a value; the value that it already has or moves to changes nothing.</summary>
    /// <param name="value">The value, brought into the range.</param>
    /// <param name="delay">Seconds until it begins to move.</param>
    /// <param name="speed">Units a second; 0, with no delay, for at once.</param>
    public void SetCurValue(int value, float delay = 0, float speed = 0)
    {
        value = Math.Clamp(value, _minimum, _maximum);
        if (value == _target)
            return;
        // A bar on its way goes on: where values follow each other fast it would otherwise never move.
        _delay = _current == _target ? delay : Math.Min(_delay, delay);
        (_target, _speed) = (value, speed);
        if (delay > 0 || speed > 0)
            return;
        _current = value;
        UpdateFrGndImage();
    }

    /// <summary>Shows the present value.</summary>
    public void UpdateFrGndImage()
    {
        if (_maximum > _minimum)
            UiNative25.Sink?.ProgressChanged(this, Ratio25);
    }

    public override void Release()
    {
        base.Release();
        _minimum = 0;
        _maximum = 100;
        _target = 0;
        _current = 0;
        _delay = 0;
        _speed = 0;
    }

    public override void Tick()
    {
        base.Tick();
        if (_current == _target)
            return;
        var time = s_fSecPerFrm;
        if (_delay > 0)
        {
            _delay -= time;
            if (_delay > 0)
                return;
            time = -_delay;
        }
        var step = _speed > 0 ? _speed * time : float.PositiveInfinity;
        _current = _current < _target ? Math.Min(_target, _current + step) : Math.Max(_target, _current - step);
        UpdateFrGndImage();
    }

    public override void OnRender()
    {
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible)
                continue;
            if (child is CQ7UIImage { m_dwReserved: Foreground } image)
                RenderFilled(image);
            else
                child.Render();
        }
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        var bar = (CQ7UIProgress)source;
        _minimum = bar._minimum;
        _maximum = bar._maximum;
        _target = bar._target;
        _current = bar._current;
        _delay = bar._delay;
        _speed = bar._speed;
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is not UifRange range)
            return;
        _minimum = range.Minimum;
        _maximum = Math.Max(range.Minimum, range.Maximum);
        _target = Math.Clamp(range.Position, _minimum, _maximum);
        _current = _target;
    }

    // Cuts the place and the picture alike, so that the picture is uncovered and not squeezed.
    private void RenderFilled(CQ7UIImage image)
    {
        var region = image.m_rcRegion;
        var uv = image.m_frcUVRect;
        var ratio = Ratio25;
        if (GetHeight() > GetWidth())
        {
            var height = (int)MathF.Round((region.bottom - region.top) * ratio);
            region.top = region.bottom - height;
            uv.top = uv.bottom - (uv.bottom - uv.top) * ratio;
        }
        else
        {
            region.right = region.left + (int)MathF.Round((region.right - region.left) * ratio);
            uv.right = uv.left + (uv.right - uv.left) * ratio;
        }
        if (region.right > region.left && region.bottom > region.top)
            image.RenderPicture(region, uv);
    }
}
