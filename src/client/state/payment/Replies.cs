namespace runtime.payment;

// Answers of the services that take payments, as JSON with these names.

public class OrderResponse
{
    public bool success;
    public string reason = "";
}

public sealed class WxPrepayResponse : OrderResponse { public string prepay_id = "", timestamp = "", nonce = "", sign = ""; }

public sealed class WxNativeResponse : OrderResponse { public string code_url = ""; }

public sealed class ZfbOrderResponse : OrderResponse { public string order = ""; }

/// <summary>0 means paid.</summary>
public sealed class WxPayClientResponse
{
    public int code;
    public string message = "", transaction = "";
}

/// <summary>9000 means paid.</summary>
public sealed class ZfbPayClientResponse
{
    public int status;
    public string message = "";
}
