namespace Kestrune.Client;

/// <summary>What the player is told about a payment.</summary>
public static class PayText
{
    public const string Paid = "支付成功", Cancelled = "支付已取消", Failed = "支付失败";

    /// <summary>The goods may arrive all the same.</summary>
    public const string Unanswered = "未收到支付结果，请留意商品是否到账";

    /// <summary>For a failure that a host's payment service reports.</summary>
    public static string OfCode(string code) => code switch
    {
        "5001" => "下单异常",
        "5002" => "下单金额不正确",
        "5003" => "下单失败",
        "5013" => "订单重复",
        "5017" => "游戏币比例不正确",
        "5018" => "商品不存在",
        "1000001" => "未查询到用户余额",
        "-2" => Cancelled,
        "-1" => "SDK服务端错误",
        _ => Failed,
    };
}
