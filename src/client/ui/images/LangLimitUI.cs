using commdef;

/// <summary>For the readers of some languages.</summary>
public sealed class LangLimitUI : LimitUI
{
    public LANGUAGE_TYPE[] langs = [];

    protected override bool allowed => Setting.device is { } device && langs.Contains(device.lang);
}
